import { useState } from 'react';
import { addressBelow } from '@/core/pageAddress';
import { getServerWebviewUrl } from '@/core/utils';
import { SVWebview } from '@/ui/host';
import type { StockTabProps } from './types';

interface ServerPageTabProps
  extends Pick<StockTabProps, 'stockId' | 'isSelected' | 'navigation' | 'toolbarStateHandler'> {
  path: string;
  /** The page stays as the user left it while another tab is selected. */
  isKept?: boolean;
}

/** A tab that is a page of the server's about the stock. */
export function ServerPageTab({ path, isKept, ...tab }: ServerPageTabProps) {
  // Another stock may be open on top of this one, and the web root follows the topmost.
  const [url] = useState(() => addressBelow(getServerWebviewUrl(true) + path, tab.stockId));
  if (!tab.isSelected && !isKept) return null;
  return <SVWebview url={url} navigation={tab.navigation} onScroll={tab.toolbarStateHandler} />;
}
