import { type Ref, useImperativeHandle, useState } from 'react';
import type { SVWebviewProps } from './SVWebview';
import { TabWebView } from './TabWebView';

export interface FnOWebviewHandle {
  /** From now on the page is shown. */
  loadWebview(): void;
}

interface FnOWebviewProps extends SVWebviewProps {
  ref?: Ref<FnOWebviewHandle>;
  /** The host's scroll handler. */
  toolbarStateHandler?: SVWebviewProps['onScroll'];
  /** Show the page at once. */
  showWebview?: boolean;
}

/** A tab's server page that loads when its tab is selected for the first time. */
export function FnOWebviewComponent({
  ref,
  toolbarStateHandler,
  showWebview,
  ...page
}: FnOWebviewProps) {
  const [isShown, setShown] = useState(false);
  useImperativeHandle(ref, () => ({ loadWebview: () => setShown(true) }), []);
  return isShown || showWebview ? <TabWebView {...page} onScroll={toolbarStateHandler} /> : null;
}
