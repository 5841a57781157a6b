import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

const SECOND_TAP_MS = 500;

interface Target {
  name?: string;
  params?: object;
}

/**
 * A second tap, on the same row or on another one, still reaches the page below before the page that
 * the first one opens covers it. The home screen lies below all others, so a link to it leads back.
 */
export function pushOnce<State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> {
  let opened = { target: '', key: '', from: '', at: 0 };
  return {
    getStateForAction(state, action, options) {
      const isPush = action.type === 'PUSH';
      if (!isPush && action.type !== 'NAVIGATE') {
        return router.getStateForAction(state, action, options);
      }
      const { name, params = {} }: Target = action.payload ?? {};
      if (isPush && name === 'Home') {
        return router.getStateForAction(state, { ...action, type: 'POP_TO' }, options);
      }
      const target = JSON.stringify(action.payload);
      const top = state.routes[state.index].key;
      if (top === opened.key && Date.now() - opened.at < SECOND_TAP_MS) {
        // Links from outside are no taps: two may come at once, whatever page they are opened from.
        const isFromBelow = action.source === opened.from && !('scheme' in params);
        if (isFromBelow || (isPush && target === opened.target)) return state;
      }
      const next = router.getStateForAction(state, action, options);
      const key = next?.routes.at(-1)?.key ?? '';
      if (key !== top) opened = { target, key, from: top, at: Date.now() };
      return next;
    },
  };
}
