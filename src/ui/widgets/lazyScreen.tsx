import {
  type ComponentPropsWithRef,
  type ComponentType,
  createElement,
  type FunctionComponent,
  useEffect,
  useState,
} from 'react';
import { LoadingView } from './LoadingView';

// biome-ignore lint/suspicious/noExplicitAny: each screen has props of its own
export type Screen = ComponentType<any>;
export type LoadScreen = () => Promise<{ default: Screen }>;

/**
 * A screen, or a tab of one, whose code loads when it is first opened. React's own way would show its spinner for at
 * least 0.3 s even when the code is there, and would never ask again after a failure.
 */
export function lazyScreen<Loaded extends Screen>(
  load: () => Promise<{ default: Loaded }>,
): FunctionComponent<ComponentPropsWithRef<Loaded>> {
  let loaded: Screen | undefined;

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each route
  return function LazyScreen(props: object) {
    const [error, setError] = useState<unknown>();
    const [, setReady] = useState(Boolean(loaded));

    useEffect(() => {
      if (loaded) return;
      let isOpen = true;
      load().then(
        (module) => {
          loaded = module.default;
          if (isOpen) setReady(true);
        },
        (reason: unknown) => isOpen && setError(reason ?? new Error('The screen did not load')),
      );
      return () => {
        isOpen = false;
      };
    }, []);

    if (error) throw error;
    return loaded ? createElement(loaded, props) : <LoadingView />;
  };
}
