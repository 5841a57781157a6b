import { connect } from 'react-redux';
import { createCountryConfig } from '@/core/country';
import { mapSession } from '@/core/session';
import { type AlertsTab, alertsTabScreen } from '@/core/tabTables';
import { type HostedTabProps, TabHost } from '@/ui/host';
import { AlphaAlertsScreen } from './alpha/AlphaAlertsScreen';
import { AlertSuperstarScreen } from './email/AlertSuperstarScreen';
import { EmailAlertsScreen } from './email/EmailAlertsScreen';
import { PriceTargetAlertScreen } from './PriceTargetAlertScreen';
import { AlertScreenerScreen } from './screener/AlertScreenerScreen';
import { AlertStockScreen } from './stock/AlertStockScreen';
import type { AlertsPageProps } from './types';

const PRICE_TARGETS = 'Price Target Alert';

/** Everything that the app watches for the user. */
class AlertsTabScreen extends TabHost<AlertsTab, AlertsPageProps> {
  private endBlur?: () => void;

  protected override readonly namespaces = {
    'alpha-alerts': 'Alpha Alerts',
    // These two name a pill of the first tab.
    'manage-alert': 'Alpha Alerts',
    'triggered-alert': 'Alpha Alerts',
    superstar: 'Superstar & Deals',
    'price-target-alert': PRICE_TARGETS,
    email: 'Email Alerts',
    screener: 'Screener',
    stock: 'Stock',
  } as const;

  override componentDidMount() {
    // What the user does elsewhere may change any tab, so each loads again when it is next chosen.
    this.endBlur = this.props.navigation.addListener('blur', () => {
      this.isApiCalled = {};
    });
  }

  override componentWillUnmount() {
    this.endBlur?.();
  }

  protected override getTabTable() {
    return alertsTabScreen;
  }

  protected override getToolbar() {
    return { title: 'Alerts', drawerMenu: true };
  }

  protected override getTabOptions() {
    // The page there is swiped sideways itself.
    return { horizontalScroll: this.selectedTabTitle !== PRICE_TARGETS };
  }

  private openTab = (title: AlertsTab) => {
    if (this.getTabTitles().includes(title)) this.gotoPage(title);
  };

  protected override drawTab(title: AlertsTab, page: HostedTabProps) {
    const tabProps = { ...this.props, ...page };
    switch (title) {
      case 'Alpha Alerts':
        return <AlphaAlertsScreen {...tabProps} />;
      case 'Superstar & Deals':
        return <AlertSuperstarScreen {...tabProps} />;
      case PRICE_TARGETS:
        return <PriceTargetAlertScreen {...tabProps} />;
      case 'Email Alerts':
        return <EmailAlertsScreen {...tabProps} openTab={this.openTab} />;
      case 'Screener':
        return <AlertScreenerScreen {...tabProps} />;
      case 'Stock':
        return <AlertStockScreen {...tabProps} />;
    }
  }
}

export default createCountryConfig(connect(mapSession)(AlertsTabScreen));
