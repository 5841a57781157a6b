/*
 * Shows one of two server pages in a web view, picked by a pill. The route's activetab sets the
 * pill, and the pill is the key into PAGES, which supplies both the options and the path of the
 * page. A guest gets an empty view and the login prompt instead, and an unselected tab renders
 * nothing.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { LOGIN_SIGNUP, WEBVIEW_BASE_URL } from '@/core/constants';
import {
  MANAGE_PRICE_TARGET_ALERT_URL,
  TRIGGERED_PRICE_TARGET_ALERT_URL,
} from '@/core/request/endpoints';
import { getServerWebviewUrl } from '@/core/utils';
import { TabWebView } from '@/ui/host';
import { EmptyView } from '@/ui/widgets';
import { PillBar, useRoutePill } from './PillBar';
import type { AlertsTabProps } from './types';

const PAGES: Record<string, string> = {
  MANAGE: MANAGE_PRICE_TARGET_ALERT_URL,
  TRIGGERED: TRIGGERED_PRICE_TARGET_ALERT_URL,
};

/** The server's own pages about prices that the user waits for. */
export function PriceTargetAlertScreen(props: AlertsTabProps) {
  const { isSelected, baseRef, toolbarStateHandler, navigation, route } = props;
  const { isGuestUser } = props.userState;
  const { params } = route;
  const [pill, setPill] = useRoutePill(
    params,
    params?.activetab === 'triggered' ? 'TRIGGERED' : 'MANAGE',
  );
  // The effect runs again only when this flag or baseRef changes, so a guest is prompted on
  // arriving at the tab and not on each render.
  const needsLogin = isSelected && isGuestUser;
  useEffect(() => {
    if (needsLogin) baseRef.showLogin();
  }, [needsLogin, baseRef]);

  // Hooks have to run on each render, so this return comes after them. The pill outlives a change
  // of tab; the web view does not.
  if (!isSelected) return null;
  if (isGuestUser) {
    return (
      <EmptyView
        imageSrc={require('@/assets/icons/alerts/screener-alert.png')}
        heading={LOGIN_SIGNUP}
        message="Add stocks for which you want to set the price alerts"
      />
    );
  }
  return (
    <View style={styles.tab}>
      <PillBar options={Object.keys(PAGES)} selectedOption={pill} onOptionSelection={setPill} />
      <TabWebView
        key={pill}
        url={`${getServerWebviewUrl()}${WEBVIEW_BASE_URL}${PAGES[pill]}`}
        isAuthWebview
        navigation={navigation}
        onScroll={toolbarStateHandler}
      />
    </View>
  );
}

const styles = StyleSheet.create({ tab: { flex: 1 } });
