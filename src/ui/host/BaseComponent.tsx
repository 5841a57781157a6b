import { type ComponentType, createRef, PureComponent, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import type { RootState } from '@/core/store';
import { colors, themed } from '@/core/theme';
import { LoadingView, Toast } from '@/ui/widgets';
import { CountrySwitchRbSheet } from '@/ui/widgets/CountrySwitchRbSheet';
import { RatingModal, type RatingModalHandle } from './RatingModal';
import { StockSheets } from './StockSheets';
import { StockAddBottomSheet, type StockAddBottomSheetHandle } from './sheets/StockAddBottomSheet';
import type {
  BaseComponentProps,
  ScreenHost,
  SelectedStock,
  StockSheetsHandle,
  ToastHandle,
} from './types';
import { BottomSheetWebview, type BottomSheetWebviewHandle } from './web/BottomSheetWebview';
import { isClick, type LoadRequest } from './web/loadRules';

interface State {
  refreshing: boolean;
  webviewUrl: string | null;
}

/**
 * The frame around a screen: its content and, above it, the loading cover, the toast and the
 * shared sheets. It answers refused requests when a screen hands it to the request layer.
 */
class ScreenHostView
  extends PureComponent<BaseComponentProps & { showRatingModal: boolean }, State>
  implements ScreenHost
{
  override state: State = { refreshing: false, webviewUrl: null };

  private readonly sheets = createRef<StockSheetsHandle>();
  private readonly stockActions = createRef<StockAddBottomSheetHandle>();
  private readonly webSheet = createRef<BottomSheetWebviewHandle>();
  private readonly ratingModal = createRef<RatingModalHandle>();
  private readonly countrySwitch = createRef<CountrySwitchRbSheet>();
  private readonly toast = createRef<ToastHandle>();

  override componentDidMount() {
    this.followRatingFlag(false);
  }

  override componentDidUpdate(previous: { showRatingModal: boolean }) {
    this.followRatingFlag(previous.showRatingModal);
  }

  isLoading = () => this.state.refreshing;

  showLoading = () => this.setState({ refreshing: true });

  stopLoading = () => this.setState({ refreshing: false });

  showToast = (text: string, duration = 3000) => this.toast.current?.show(text, duration);

  showLogin = () => this.sheets.current?.showLogin();

  showAlerts = (stock?: SelectedStock) => this.sheets.current?.showAlerts(stock);

  showWatchlist = (stock?: SelectedStock) => this.sheets.current?.showWatchlist(stock);

  showPortfolio = (stock?: SelectedStock) => this.sheets.current?.showPortfolio(stock);

  showPortfolioModal = () => this.sheets.current?.showPortfolioModal();

  showStockAddBottomSheet = () => this.stockActions.current?.RBSheet.open();

  showCountrySwitchDropdown = () => this.countrySwitch.current?.open();

  showBottomSheetWebview = ({ webviewUrl = null }: { webviewUrl?: string | null } = {}) => {
    if (!webviewUrl) return;
    this.setState({ webviewUrl }, () => this.webSheet.current?.openSheet());
  };

  readonly login = { open: this.showLogin };

  readonly stockCountry = this.props.stockCountry;

  /** Every mounted host shows the popup, and none keeps it when it was answered elsewhere. */
  private followRatingFlag(wasShown: boolean) {
    if (this.props.showRatingModal) this.ratingModal.current?.showModal();
    else if (wasShown) this.ratingModal.current?.dismiss();
  }

  /** A link followed inside the web sheet leads away from it. */
  private onWebSheetRequest = (request: LoadRequest) => {
    if (request.url && isClick(request)) this.webSheet.current?.closeSheet();
  };

  override render() {
    const { children, currStock, styles: style, navigation, pageType } = this.props;
    const { refreshScreen, countryConfig } = this.props;
    const { refreshing, webviewUrl } = this.state;
    return (
      <View style={[styles().container, style]}>
        {children}
        <StockAddBottomSheet
          ref={this.stockActions}
          stockName={currStock?.name}
          showAlert={() => this.showAlerts(currStock)}
          showWatchlist={() => this.showWatchlist(currStock)}
          showPortfolio={() => this.showPortfolio(currStock)}
        />
        <StockSheets
          ref={this.sheets}
          currStock={currStock}
          stockCountry={this.stockCountry}
          pageType={pageType}
          refreshScreen={refreshScreen}
          countryConfig={countryConfig}
          addedText="Added to Portfolio"
          showToast={this.showToast}
        />
        <BottomSheetWebview
          ref={this.webSheet}
          url={webviewUrl}
          navigation={navigation}
          extraOnShouldStartLoadWithRequest={this.onWebSheetRequest}
        />
        {refreshing ? <LoadingView /> : null}
        <RatingModal ref={this.ratingModal} />
        <Toast ref={this.toast} position="top" />
        <CountrySwitchRbSheet ref={this.countrySwitch} />
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    container: { flex: 1, backgroundColor: colors.whiteTwo },
  }),
);

const mapStateToProps = (state: RootState) => ({
  showRatingModal: Boolean(state.user.showRatingModal),
});

export const BaseComponent = connect(mapStateToProps, {}, null, { forwardRef: true })(
  ScreenHostView,
) as unknown as ComponentType<BaseComponentProps & { ref?: Ref<ScreenHost> }>;
