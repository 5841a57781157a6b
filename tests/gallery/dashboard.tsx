/*
 * Shows the widgets of the dashboard with data at its edges: empty lists, zeros, long texts and
 * records that lack fields. The default export gives each state a name and a component that needs
 * no props. Some states pass their data as props, while Older and Popup dispatch theirs to the
 * shared store, from which it stays available to whatever is drawn on the same page.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { store } from '@/core/store';
import { doGuestLogin } from '@/core/store/actions';
import DashboardMenuList from '@/features/dashboard/DashboardMenuList';
import DBAlertSetup from '@/features/dashboard/DBAlertSetup';
import DBFiiDiiActivity from '@/features/dashboard/DBFiiDiiActivity';
import DBInsights from '@/features/dashboard/DBInsights';
import DBPortfolioOverview from '@/features/dashboard/DBPortfolioOverview';
import DBTodaysStandout from '@/features/dashboard/DBTodaysStandout';
import MarketBreadth from '@/features/dashboard/MarketBreadth';
import DashboardScreen from '@/features/dashboard/older/DashboardScreen';
import ServerPopup from '@/features/dashboard/ServerPopup';
import { TextButton, useIsDark } from '@/ui/widgets';

/**
 * Carries no methods, so a widget that called one while being drawn would fail here.
 */
const navigation = {};

/** What the last visit has left. */
const older = {
  insight: { notification: 'Lohagarh Steel: close to its 52 week high' },
  newsList: [
    {
      title: 'Steel maker wins an order worth as much as the revenue of a quarter',
      pubDate: '2026-03-05T15:07:00+05:30',
      stockName: 'Lohagarh Steel',
      pageType: 'Equity',
      currentPrice: 948.3,
      dayChangeP: 1.16,
      dColor: 'positive',
    },
    { title: 'How to read a balance sheet', stockName: 'Nandakeshwar Ilango' },
  ],
};

const Older = () => {
  // The initialiser of useState runs during the first render, before the child screen is drawn, so
  // the screen finds the store filled. An effect would come after the screen's first render.
  useState(() => {
    store.dispatch(doGuestLogin());
    store.dispatch({ type: 'USER_DASHBOARD', payload: older });
  });
  // `addListener` gives back a function that does nothing, so a caller can use it to unsubscribe.
  const openings = { isFocused: () => true, addListener: () => () => {} };
  return (
    <View style={{ height: 844 }}>
      <DashboardScreen navigation={openings as never} />
    </View>
  );
};

/**
 * The second stock has a name but no value.
 */
const standout = {
  heading: 'Top losers',
  value: { screenData: [{ name: 'STEEL', value: '-2%' }, { name: 'A long name of a stock' }] },
  color: 'negative',
  renderType: 'gainerLoser',
};

/**
 * A component of its own, because the theme comes from a hook. The spread lets each state choose
 * its figures.
 */
const Portfolio = (props: { portfolioData: object }) => (
  <DBPortfolioOverview navigation={navigation} isDarkTheme={useIsDark()} {...props} />
);

/**
 * Runs on a press, so the popup's data arrives when ServerPopup is already mounted, unlike in
 * Older, where the data comes first.
 */
const greet = () => {
  store.dispatch(doGuestLogin());
  const dashboardPopupList = [{ title: 'A title', message: 'A message', buttonText: 'GO ON' }];
  store.dispatch({ type: 'USER_DASHBOARD', payload: { dashboardPopupList } });
};

const Popup = () => (
  <>
    <TextButton name="Open" onPress={greet} />
    <ServerPopup navigation={navigation} />
  </>
);

/**
 * The keys are the names that the gallery lists and that `item` selects.
 */
export default {
  Menu: () => <DashboardMenuList navigation={navigation} />,
  BreadthWithoutGroups: () => (
    <MarketBreadth navigation={navigation} dashboard={{ marketBreadth: [] }} />
  ),
  // One group is all on one side, 20 to 0. The next adds up to 0, so a share of its total would be
  // a division by zero, and the last lacks even a title.
  BreadthOneSided: () => (
    <MarketBreadth
      navigation={navigation}
      dashboard={{
        marketBreadth: [
          { title: 'A group of stocks with a long name', advance: 20, decline: 0 },
          { title: 'No trade', advance: 0, decline: 0 },
          {},
        ],
      }}
    />
  ),
  OneInsight: () => (
    <DBInsights
      navigation={navigation}
      data={{ recentInsights: [{ stockCode: 'STEEL', label: 'Close to its 52 week high' }] }}
    />
  ),
  // One pill is too long, one has a code without a label, and one a label without a code.
  LongInsights: () => (
    <DBInsights
      navigation={navigation}
      data={{
        recentInsights: [
          { stockCode: 'STEEL', label: 'A finding in far more words than any pill has room for' },
          { stockCode: 'IRON' },
          { label: 'Price up 3.09%' },
        ],
      }}
    />
  ),
  FlowsWithoutFigures: () => (
    <DBFiiDiiActivity
      navigation={navigation}
      dashboard={{ fiiDiiData: { fiiCardTitle: 'FII Cash', fii_val: '1,234.5', fii_width: '52' } }}
    />
  ),
  // No change today, next to a loss of ten digits, which tests the width of the figures.
  PortfolioWithoutChange: () => (
    <Portfolio
      portfolioData={{
        orgValue: 0,
        val: 12_345_678,
        oneDayGain: 0,
        oneDayGainP: 0,
        unrealizedGain: -1_234_567_890,
        unrealizedGainP: -1.234,
      }}
    />
  ),
  PortfolioWithoutFigures: () => <Portfolio portfolioData={{ oneDayGainP: 0.03 }} />,
  Alerts: () => <DBAlertSetup navigation={navigation} />,
  // Three shapes of a card: a list under `value`, a single number with a unit, and a record
  // without fields.
  Standout: () => (
    <DBTodaysStandout
      navigation={navigation}
      dashboard={{
        todayStandout: [
          standout,
          { heading: 'Most traded', title: 'Steel', value: 8532, unit: ' Cr', color: 'positive' },
          {},
        ],
      }}
    />
  ),
  Popup,
  Older,
};
