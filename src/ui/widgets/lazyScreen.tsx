import {
  type ComponentPropsWithRef,
  type ComponentType,
  createElement,
  type FunctionComponent,
  useEffect,
  useState,
} from 'react';
import { connection } from '@/core/connection';
import { LoadingView } from './LoadingView';
import { NetworkView } from './NetworkView';

// biome-ignore lint/suspicious/noExplicitAny: each screen has props of its own
export type Screen = ComponentType<any>;
export type LoadScreen = () => Promise<{ default: Screen }>;

/** `preload` fetches the code before the screen is opened, which then draws at once. */
export type LazyScreen<Props = object> = FunctionComponent<Props> & {
  preload: () => Promise<void>;
};

/**
 * A screen, or a tab of one, whose code loads when it is first opened. React's own way would show its spinner for at
 * least 0.3 s even when the code is there, and would never ask again after a failure. Without a connection what
 * stands around the screen stays, and the code is asked for again when the connection returns.
 */
export function lazyScreen<Loaded extends Screen>(
  load: () => Promise<{ default: Loaded }>,
): LazyScreen<ComponentPropsWithRef<Loaded>> {
  let loaded: Screen | undefined;
  const preload = async () => {
    loaded = (await load()).default;
  };

  // biome-ignore lint/correctness/noComponentHookFactories: called once for each route
  function LazyScreen(props: object) {
    const [error, setError] = useState<unknown>();
    const [, setReady] = useState(Boolean(loaded));
    const [isOffline, setOffline] = useState(false);

    useEffect(() => {
      if (loaded || isOffline) return;
      let isOpen = true;
      preload().then(
        () => isOpen && setReady(true),
        (reason: unknown) => {
          if (!isOpen) return;
          if (connection.isConnected) setError(reason ?? new Error('The screen did not load'));
          else setOffline(true);
        },
      );
      return () => {
        isOpen = false;
      };
    }, [isOffline]);

    useEffect(() => connection.subscribe(() => connection.isConnected && setOffline(false)), []);

    if (isOffline) return <NetworkView onRetry={() => setOffline(false)} />;
    if (error) throw error;
    return loaded ? createElement(loaded, props) : <LoadingView />;
  }
  return Object.assign(LazyScreen, { preload });
}
