/*
 * Shows the stock alerts of one kind, page by page. The kind comes from the route's alertType:
 * componentDidMount hands it to the ListLoader, whose request turns each server page into rows and
 * the number of the next page, and LoadList draws from that same loader. One host ref joins the
 * parts: the loader reaches the host through it, and the cards use it to ask for a login or to
 * open a stock's alerts. Guests take the same path, but an empty answer brings up the login.
 */
import { createRef } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { connect } from 'react-redux';
import { LOGIN_SIGNUP } from '@/core/constants';
import { ListLoader, pageAfter } from '@/core/load';
import { getStockAlert, type StockAlertRow } from '@/core/services/alerts';
import { mapSession, type SessionProps } from '@/core/session';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import { LoadList, SVPureComponent, Toolbar } from '@/ui/widgets';
import type { AlertsNavigation } from '../types';
import { AlertStockCard } from './AlertStockCard';

interface Emptiness {
  imageSrc?: ImageSourcePropType;
  heading?: string;
  message?: string;
  button?: string;
}

/**
 * What an empty list says, keyed by the same alertType strings that ALERTS_CATEGORIES in
 * AlertStockScreen sends through the route. A new kind needs an entry here too, otherwise its
 * empty list has no picture, heading or message.
 */
const NOTHING_SET: Record<string, Emptiness | undefined> = {
  'Latest Triggered': {
    imageSrc: require('@/assets/icons/alerts/stockAlertsIllustration.png'),
    heading: "You haven't set up any Stock Alerts",
    message:
      'Set up an alert on any stock and get instant updates on price, moving averages, stock reports and more.',
  },
  price: {
    imageSrc: require('@/assets/icons/alerts/illustrationPrice.png'),
    heading: "You haven't set up any Price Alerts",
    message: 'Set up day, week, and month price alerts on any stock and stay updated',
  },
  sma: {
    imageSrc: require('@/assets/icons/alerts/illustrationMa.png'),
    heading: "You haven't set up any MA Alerts",
    message:
      'Set up Moving average alerts on any stock and get updates when it crosses above or below an SMA',
  },
  volume: {
    imageSrc: require('@/assets/icons/alerts/illustrationVolume.png'),
    heading: "You haven't set up any Volume Alerts",
    message:
      'Set up volume change alerts on any stock and get updates when the volume rises or falls.',
  },
  research_report: {
    imageSrc: require('@/assets/icons/alerts/illustrationReports.png'),
    heading: "You haven't set up any Report Alerts",
    message:
      'Set up Research Report alert on a stock and get updates when any brocker releases new report on it.',
    button: 'Go to Research Report',
  },
};

const PER_PAGE = 20;

interface Props extends SessionProps {
  navigation: AlertsNavigation;
  route: { params?: { title?: string; alertType?: string } };
}

/** The user's alerts on single stocks, of one kind. */
class AlertStockListScreen extends SVPureComponent<Props> {
  private readonly host = createRef<ScreenHost>();

  /**
   * The question is the alert kind. The first page has no next yet, so it falls back to 0. A
   * guest's request goes out with a null handler instead of the host's.
   */
  private readonly alerts = new ListLoader<string, StockAlertRow>({
    request: ({ question, next = 0, session, signal, handler, answer, fail }) =>
      getStockAlert.ask(
        { ...session, signal, handler: session.isGuestUser ? null : handler },
        [question, next, PER_PAGE],
        (page) => {
          if (!page) return fail('');
          const { stock: rows, isNextPage, pageNumber } = page;
          // An undefined next ends the paging. Otherwise pageAfter works out the following page
          // from the one asked for and the number the server gave.
          answer({ rows, next: isNextPage ? pageAfter(next, { own: pageNumber }) : undefined });
        },
        (_message, status) => {
          // A guest has no alerts, whichever way the server says so.
          if (session.isGuestUser && status !== undefined) answer({ rows: [] });
          else fail(status === undefined ? undefined : '');
        },
      ),
    // A function and not the value, because the ref is still null when this field is set up.
    host: () => this.host.current,
    subject: 'stockAlerts',
    // Also covers the empty answer that the request makes up for a guest whose call failed with a
    // status.
    onAnswer: ({ rows }) => {
      if (rows.length === 0 && this.props.userState.isGuestUser) this.host.current?.showLogin();
    },
  });

  override componentDidMount() {
    this.alerts.load(this.props.route.params?.alertType ?? '');
  }

  override componentWillUnmount() {
    this.alerts.drop();
  }

  /**
   * This and the two fields below are arrow functions, so they keep both their `this` and their
   * identity from one render to the next.
   */
  private showLogin = () => this.host.current?.showLogin();

  private editAlerts = (stock: StockAlertRow) => this.host.current?.showAlerts(stock);

  /**
   * Opens the first card only. isGuestUser comes from the props and not from the item, so the list
   * also gets it as extraData; without that, rows already drawn would not follow a change of it.
   */
  private renderCard = ({ item, index }: { item: StockAlertRow; index: number }) => (
    <AlertStockCard
      item={item}
      isOpen={index === 0}
      isGuestUser={this.props.userState.isGuestUser}
      showLogin={this.showLogin}
      editAlerts={this.editAlerts}
      navigation={this.props.navigation}
    />
  );

  override render() {
    const { navigation, route, userState } = this.props;
    const { title = '', alertType = '' } = route.params ?? {};
    const { isGuestUser } = userState;
    // Undefined for a kind without an entry, and then the heading stays undefined for guests too.
    // For 'price' a guest sees the picture and message of that entry under the LOGIN_SIGNUP
    // heading.
    const nothing = NOTHING_SET[alertType];
    return (
      <BaseComponent ref={this.host} navigation={navigation}>
        <Toolbar
          backButton
          title={title}
          navigation={navigation}
          toolbarState={this.state.toolbarState}
        />
        <LoadList
          loader={this.alerts}
          renderItem={this.renderCard}
          extraData={isGuestUser}
          empty={{
            ...nothing,
            heading: nothing && isGuestUser ? LOGIN_SIGNUP : nothing?.heading,
            // Passed for each kind, though only research_report has a button text to go with it.
            onButtonPress: () => navigation.navigate?.('Reports'),
          }}
          onScroll={this.handleToolbarStateOnScroll}
        />
      </BaseComponent>
    );
  }
}

export default connect(mapSession)(AlertStockListScreen);
