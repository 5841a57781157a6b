/*
 * Shows the futures or the options dashboard as a web page under a row of two pills. A pressed
 * pill wins over the one that the route names, until the user has left for another screen and then
 * turns to this tab. The blur listener only notes the absence; the layout effect acts on it.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WEBVIEW_BASE_URL, WEBVIEW_SERVER_URL } from '@/core/constants';
import { addressAlong } from '@/core/pageAddress';
import { FUTURES_DASHBOARD_URL, OPTIONS_DASHBOARD_URL } from '@/core/request/endpoints';
import { hp } from '@/core/theme';
import { FnOWebviewComponent, type HostedTabProps } from '@/ui/host';
import { OptionPills, OptionPillsBg } from '@/ui/widgets';
import type { MarketNavigation } from '../types';
import type { FnORouteParams } from './FnOTabScreen';

const PAGES: Record<string, string> = {
  Futures: FUTURES_DASHBOARD_URL,
  Options: OPTIONS_DASHBOARD_URL,
};

/** By the names that links have for them. */
const PILLS: Record<string, string | undefined> = { futures: 'Futures', options: 'Options' };

interface Props extends Omit<HostedTabProps, 'ref'> {
  navigation: MarketNavigation;
  route: { params?: FnORouteParams };
}

/** The day in futures or in options: pages of the maker's, the same for every country. */
export function FnODashboardScreen({ isSelected, navigation, route, toolbarStateHandler }: Props) {
  const [pressed, setPressed] = useState<string>();
  // A ref, because noting the absence must not cause a render: the page on show stays as it is
  // while the user is away.
  const wasAway = useRef(false);

  useEffect(
    () =>
      navigation.addListener('blur', () => {
        wasAway.current = true;
      }),
    [navigation],
  );

  // Whoever comes back from another screen finds the route's pill when he next turns to this tab.
  useLayoutEffect(() => {
    // Runs before painting, so the old pill is not seen first. The mark is cleared as it is used;
    // otherwise every later turn to this tab would drop the pressed pill.
    if (!isSelected || !wasAway.current) return;
    wasAway.current = false;
    setPressed(undefined);
  }, [isSelected]);

  // Stands below the hooks, since React needs the same hooks in each render.
  if (!isSelected) return null;
  // A missing or empty `mtype` means options. An unknown one gives undefined, so no pill is
  // selected and no page is drawn.
  const activepill = pressed ?? PILLS[route.params?.mtype || 'options'];
  return (
    <View style={styles.fill}>
      <OptionPillsBg height={hp(16.75)} />
      <OptionPills
        options={Object.keys(PAGES)}
        selectedOption={activepill}
        onOptionSelection={setPressed}
        containerStyle={styles.pills}
      />
      {activepill && (
        <FnOWebviewComponent
          key={activepill}
          showWebview
          url={addressAlong(
            WEBVIEW_SERVER_URL + WEBVIEW_BASE_URL + PAGES[activepill],
            route.params?.expiryDateStr,
          )}
          navigation={navigation}
          toolbarStateHandler={toolbarStateHandler}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, pills: { marginVertical: hp(1) } });
