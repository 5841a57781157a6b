export { BaseComponent } from './BaseComponent';
export { getContactUsForm, setContactUsForm } from './contactService';
export { DeleteOnce } from './DeleteOnce';
export { LoginModal } from './LoginModal';
export {
  type ListPill,
  type PilledListProps,
  PillHost,
  type PillHostProps,
} from './PillHost';
export { RatingModal } from './RatingModal';
export { StockSheets } from './StockSheets';
export { CreatePortfolioModal } from './sheets/CreatePortfolioModal';
export { CreateWatchlistModal } from './sheets/CreateWatchlistModal';
export { PriceFormatSelector } from './sheets/PriceFormatSelector';
export { StockAddBottomSheet } from './sheets/StockAddBottomSheet';
export { StockAlertsModal } from './sheets/StockAlertsModal';
export { StockPortfolioModal } from './sheets/StockPortfolioModal';
export { WatchlistModal } from './sheets/WatchlistModal';
export {
  type HostedTabProps,
  type LoadedTab,
  TabHost,
  type TabHostProps,
  type TabHostState,
} from './TabHost';
export type * from './types';
export { BottomSheetWebview } from './web/BottomSheetWebview';
export { FnOWebviewComponent } from './web/FnOWebviewComponent';
export {
  checkWriteExternalStoragePermission,
  fileOpener,
  SVFileDownload,
} from './web/fileDownload';
export { SVWebview } from './web/SVWebview';
export { TabWebView } from './web/TabWebView';
