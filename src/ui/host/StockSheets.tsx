import { type ComponentType, createRef, PureComponent, type Ref } from 'react';
import { connect } from 'react-redux';
import { renewAll } from '@/core/load';
import { mapSession, type SessionProps } from '@/core/session';
import type { RootState } from '@/core/store';
import { setActiveWatchlist, updateWatchlist } from '@/core/store/actions';
import type { ActiveWatchlistMap, PortfolioEntry, WatchlistEntry } from '@/core/types';
import { Toast, type ToastProps } from '@/ui/widgets';
import { LoginModal, type LoginModalHandle } from './LoginModal';
import { becomeGuest } from './session';
import {
  CreatePortfolioModal,
  type CreatePortfolioModalHandle,
} from './sheets/CreatePortfolioModal';
import {
  CreateWatchlistModal,
  type CreateWatchlistModalHandle,
} from './sheets/CreateWatchlistModal';
import { StockAlertsModal, type StockAlertsModalHandle } from './sheets/StockAlertsModal';
import { StockPortfolioModal, type StockPortfolioModalHandle } from './sheets/StockPortfolioModal';
import { WatchlistModal, type WatchlistModalHandle } from './sheets/WatchlistModal';
import { stockIdOf } from './stock';
import { Timers } from './timers';
import type {
  SelectedStock,
  StockSheetInputs,
  StockSheetsHandle,
  ToastHandle,
  WatchlistCreatedPayload,
} from './types';

export interface StockSheetsProps extends StockSheetInputs {
  /** Taken when a sheet is opened without a stock of its own. */
  currStock?: SelectedStock;
  /** Where a stock is listed whose record does not tell, such as on the page of a foreign one. */
  stockCountry?: string;
  /** On iOS the sheets otherwise stay within the view that holds them. */
  coverScreen?: boolean;
  /** Time in ms for an earlier sheet to slide away before the chosen one opens. */
  openDelay?: number;
  /** Whether the list of portfolios is asked for anew when its sheet opens, also where it is known. */
  reloadPortfolio?: boolean;
  /** Shown after a purchase was recorded. */
  addedText?: string;
  /** Where confirmations go; without it they show at the bottom of the screen. */
  showToast?: (text: string, duration?: number) => void;
  toastPosition?: ToastProps['position'];
  /** A purchase was recorded, or may have been: no reply came. */
  onPurchase?: () => void;
  ref?: Ref<StockSheetsHandle>;
}

interface ConnectedProps extends SessionProps {
  watchlist: WatchlistEntry[];
  activeWatchlist: ActiveWatchlistMap;
  portfolio: PortfolioEntry[];
  isPortfolioKnown?: boolean;
  becomeGuest: () => void;
  setActiveWatchlist: (map: ActiveWatchlistMap) => void;
  updateWatchlist: (list: WatchlistEntry[]) => void;
}

interface State {
  /** A screen may never need its sheets, so they are mounted with the first call. */
  isMounted: boolean;
  selectedStock: SelectedStock | undefined;
}

const NO_STOCK: SelectedStock = {};

/**
 * The login, alert, watchlist and portfolio sheets for one selected stock, with the guest rule and
 * the ways from sheet to sheet. One owner mounts it once and opens the sheets through its ref.
 */
class StockSheetsView
  extends PureComponent<Omit<StockSheetsProps, 'ref'> & ConnectedProps, State>
  implements StockSheetsHandle
{
  override state: State = { isMounted: false, selectedStock: NO_STOCK };

  private readonly timers = new Timers();
  private readonly login = createRef<LoginModalHandle>();
  private readonly alerts = createRef<StockAlertsModalHandle>();
  private readonly watchlist = createRef<WatchlistModalHandle>();
  private readonly createWatchlist = createRef<CreateWatchlistModalHandle>();
  private readonly portfolio = createRef<StockPortfolioModalHandle>();
  private readonly createPortfolio = createRef<CreatePortfolioModalHandle>();
  private readonly toast = createRef<ToastHandle>();

  override componentWillUnmount() {
    this.timers.clear();
  }

  showLogin = () => {
    this.setState({ isMounted: true }, () => {
      // The sheet checks the sign-in with the token that the user still holds here.
      this.login.current?.open();
      this.props.becomeGuest();
    });
  };

  showAlerts = (stock?: SelectedStock) => {
    this.openFor(stock, () => this.alerts.current?.open());
  };

  showWatchlist = (stock?: SelectedStock) => {
    this.openFor(stock, () => this.watchlist.current?.open());
  };

  showPortfolio = (stock?: SelectedStock) => {
    this.openFor(stock, this.openPortfolio);
  };

  showPortfolioModal = () => {
    if (this.props.userState.isGuestUser) {
      this.showLogin();
      return;
    }
    this.setState({ isMounted: true }, () => {
      this.openPortfolio();
      this.portfolio.current?.showPortfolioAdded();
    });
  };

  private openPortfolio = () => {
    const { reloadPortfolio, isPortfolioKnown } = this.props;
    if (reloadPortfolio === false && isPortfolioKnown) this.portfolio.current?.slideUp();
    else this.portfolio.current?.open();
  };

  /** The sheet opens once it holds the new stock, never on the previous one. */
  private openFor(stock: SelectedStock | undefined, openSheet: () => void) {
    if (this.props.userState.isGuestUser) {
      this.afterDelay(this.showLogin);
      return;
    }
    this.setState({ isMounted: true, selectedStock: stock }, () => this.afterDelay(openSheet));
  }

  private afterDelay(run: () => void) {
    const { openDelay } = this.props;
    if (openDelay) this.timers.later(run, openDelay);
    else run();
  }

  private onWatchlistCreated = (created: WatchlistCreatedPayload) => {
    this.props.updateWatchlist(created.newWatchlist);
    this.props.setActiveWatchlist(created.newActiveWatchlist);
    renewAll('watchlists');
    this.watchlist.current?.showWatchlistAdded();
  };

  private onAddedToPortfolio = () => {
    const { addedText = 'Added to portfolio', onPurchase } = this.props;
    onPurchase?.();
    this.say(addedText);
  };

  private say = (text: string) => {
    const { showToast } = this.props;
    if (showToast) showToast(text, 3000);
    else this.toast.current?.show(text, 3000);
  };

  override render() {
    if (!this.state.isMounted) return null;
    const { currStock, coverScreen, pageType, countryConfig, refreshScreen } = this.props;
    const { watchlist, activeWatchlist, portfolio, stockCountry, toastPosition } = this.props;
    const chosen = this.state.selectedStock ?? currStock ?? NO_STOCK;
    const stock = { ...chosen, country: chosen.country || stockCountry };
    // On a fund's page also the shares that it holds have alerts: all that a share can have.
    const isOther = currStock !== undefined && stock.stock_id !== currStock.stock_id;
    return (
      <>
        <StockAlertsModal
          ref={this.alerts}
          stock={stock}
          pageType={isOther ? undefined : pageType}
        />
        <WatchlistModal
          ref={this.watchlist}
          stock={stock}
          watchlist={watchlist}
          activeWatchlist={activeWatchlist}
          createWatchList={() => this.createWatchlist.current?.open()}
        />
        <CreateWatchlistModal
          ref={this.createWatchlist}
          stock={stock}
          coverScreen={coverScreen}
          onUpdate={this.onWatchlistCreated}
          openWatchlist={() => this.watchlist.current?.open()}
        />
        <StockPortfolioModal
          // What is entered for one stock is not bought of another.
          key={stockIdOf(stock)}
          ref={this.portfolio}
          stock={stock}
          portfolio={portfolio}
          coverScreen={coverScreen}
          createNew={() => this.createPortfolio.current?.open()}
          addedTo={this.onAddedToPortfolio}
          onUnanswered={this.props.onPurchase}
        />
        <CreatePortfolioModal
          ref={this.createPortfolio}
          stock={stock}
          coverScreen={coverScreen}
          countryConfig={countryConfig}
          showPortfolioModal={this.showPortfolioModal}
        />
        <LoginModal ref={this.login} refreshScreen={refreshScreen} />
        {this.props.showToast ? null : <Toast ref={this.toast} position={toastPosition} />}
      </>
    );
  }
}

const NO_WATCHLISTS: WatchlistEntry[] = [];
const NO_ACTIVE: ActiveWatchlistMap = {};
const NO_PORTFOLIOS: PortfolioEntry[] = [];

const mapStateToProps = (state: RootState) => ({
  ...mapSession(state),
  watchlist: state.watchlist.watchlist ?? NO_WATCHLISTS,
  activeWatchlist: state.watchlist.activeWatchlist ?? NO_ACTIVE,
  portfolio: state.portfolio.portfolio ?? NO_PORTFOLIOS,
  isPortfolioKnown: state.portfolio.isKnown,
});

export const StockSheets = connect(
  mapStateToProps,
  { becomeGuest, setActiveWatchlist, updateWatchlist },
  null,
  { forwardRef: true },
)(StockSheetsView) as unknown as ComponentType<StockSheetsProps>;
