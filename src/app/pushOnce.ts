import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

const SECOND_TAP_MS = 500;

/**
 * A second tap still reaches the link before the page that the first one opens covers it. The home
 * screen lies below all others, so a link to it leads back.
 */
export function pushOnce<State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> {
  let pushed = { page: '', key: '', at: 0 };
  return {
    getStateForAction(state, action, options) {
      if (action.type !== 'PUSH') return router.getStateForAction(state, action, options);
      if (action.payload && 'name' in action.payload && action.payload.name === 'Home') {
        return router.getStateForAction(state, { ...action, type: 'POP_TO' }, options);
      }
      const page = JSON.stringify(action.payload);
      const isOnTop = state.routes[state.index].key === pushed.key;
      if (isOnTop && page === pushed.page && Date.now() - pushed.at < SECOND_TAP_MS) return state;
      const next = router.getStateForAction(state, action, options);
      pushed = { page, key: next?.routes.at(-1)?.key ?? '', at: Date.now() };
      return next;
    },
  };
}
