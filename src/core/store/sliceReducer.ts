import type { ActionPayloads, ActionType, StoreAction } from './types';

type Handlers<S> = { [T in ActionType]?: (state: S, payload: ActionPayloads[T]) => S };

export type SliceReducer<S> = (state: S | undefined, action: StoreAction) => S;

/** A reducer from a table: what each action makes of the slice. Other actions leave it alone. */
export function sliceReducer<S>(initial: S, handlers: Handlers<S>): SliceReducer<S> {
  return (state = initial, action) => {
    const handler = handlers[action.type] as ((state: S, payload: unknown) => S) | undefined;
    return handler ? handler(state, action.payload) : state;
  };
}

/** Makes the handlers of the many actions that only put their payload into one field. */
export function fieldSetter<S>() {
  return <F extends keyof S>(field: F) =>
    (state: S, value: S[F]): S => ({ ...state, [field]: value });
}
