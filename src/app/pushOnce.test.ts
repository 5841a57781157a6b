import {
  CommonActions,
  type ParamListBase,
  StackActions,
  type StackNavigationState,
  StackRouter,
} from '@react-navigation/native';
import { pushOnce } from './pushOnce';

it('opens one page at a double tap, everything else that is asked for, and no second home', () => {
  jest.useFakeTimers();
  const original = StackRouter({});
  const router = { ...original, ...pushOnce(original) };
  const options = {
    routeNames: ['Home', 'Stocks', 'News'],
    routeParamList: {},
    routeGetIdList: {},
  };
  let state = router.getInitialState(options);
  const act = (action: Parameters<typeof router.getStateForAction>[1]) => {
    state = router.getStateForAction(state, action, options) as StackNavigationState<ParamListBase>;
  };
  const push = (name: string, stockId?: number) => act(StackActions.push(name, { stockId }));
  const pages = () => state.routes.map(({ name, params }) => [name, params]);

  push('Stocks', 1);
  push('Stocks', 1);
  push('Stocks', 2);
  push('News', 2);
  expect(pages().slice(1)).toEqual([
    ['Stocks', { stockId: 1 }],
    ['Stocks', { stockId: 2 }],
    ['News', { stockId: 2 }],
  ]);
  // Back, and at once to the same page again.
  act(StackActions.pop());
  push('News', 2);
  expect(pages()).toHaveLength(4);
  jest.advanceTimersByTime(500);
  push('News', 2);
  expect(pages()).toHaveLength(5);
  push('Home');
  expect(pages()).toHaveLength(1);
  jest.useRealTimers();
});

it('opens one page when two rows are tapped at once, and both of two links', () => {
  const original = StackRouter({});
  const router = { ...original, ...pushOnce(original) };
  const options = { routeNames: ['Home', 'List'], routeParamList: {}, routeGetIdList: {} };
  const start = router.getInitialState(options);
  const source = start.routes[0].key;
  const open = (actions: object[]) =>
    actions.reduce<typeof start>(
      (state, action) =>
        router.getStateForAction(state, { ...action, source } as never, options) as typeof start,
      start,
    );
  const ids = (actions: object[]) =>
    open(actions)
      .routes.slice(1)
      .map(({ params }) => params);

  const [first, second] = [{ id: 1 }, { id: 2 }];
  for (const go of [StackActions.push, CommonActions.navigate] as const) {
    expect(ids([go('List', first), go('List', second)])).toEqual([first]);
  }
  const links = [first, second].map((params) => ({ ...params, scheme: 'app://' }));
  expect(ids(links.map((params) => StackActions.push('List', params)))).toEqual(links);
});
