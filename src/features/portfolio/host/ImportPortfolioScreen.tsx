/*
 * Shows the server's import pages for the logged-in user's holdings in a web view, one page per
 * pill. The pills come from the tab table filtered by country, and the chosen pill selects both
 * the page address and the web view's key. A guest gets a login prompt instead, and an unselected
 * tab draws nothing. Since the pages report no result, the moment the open pages are left stands
 * in for one and runs onLeave.
 */
import { useImperativeHandle, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { filterTabs } from '@/core/mapping';
import { PORTFOLIO_IMPORT_BROKER_URL, PORTFOLIO_IMPORT_EXCEL_URL } from '@/core/request/endpoints';
import {
  IMPORT_BY_BROKER,
  IMPORT_BY_EXCEL,
  type ImportPill,
  importPortfolioTabs,
} from '@/core/tabTables';
import { hp, themed } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import { type HostedTabProps, TabWebView } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import { EmptyView, OptionPills, OptionPillsBg } from '@/ui/widgets';

interface Props extends HostedTabProps {
  navigation?: RouteOpener;
  countryConfig?: CountryScreenConfig;
  activePill?: string;
  /** The user turns from the pages, which do not tell what they have brought in. */
  onLeave: () => void;
}

const byName: Record<string, ImportPill | undefined> = {
  import_by_excel: IMPORT_BY_EXCEL,
  import_by_broker: IMPORT_BY_BROKER,
};

const pages: Record<ImportPill, string> = {
  [IMPORT_BY_EXCEL]: PORTFOLIO_IMPORT_EXCEL_URL,
  [IMPORT_BY_BROKER]: PORTFOLIO_IMPORT_BROKER_URL,
};

/** Brings holdings in from a spreadsheet or a broker, by pages of the server. */
export function ImportPortfolioScreen(props: Props) {
  const { ref, isSelected, countryConfig, baseRef, navigation, onLeave } = props;
  const { isGuestUser } = useSession().userState;
  const [pills] = useState(() =>
    filterTabs(importPortfolioTabs, countryConfig).map(({ name }) => name),
  );
  // The route's name wins, then a lone pill, then the broker. An absent or unknown name falls
  // through: with only the Excel pill left, undefined gives Excel, and with two pills it gives the
  // broker.
  const [activePill, setActivePill] = useState(
    () =>
      byName[props.activePill ?? ''] ??
      (pills.length === 1 ? pills[0] : undefined) ??
      IMPORT_BY_BROKER,
  );

  const checkLogin = () => {
    if (isGuestUser) baseRef.showLogin();
  };
  useImperativeHandle(ref, () => ({ checkLogin }));

  // Before the tab that is shown instead looks whether its holdings are old.
  const isOpen = isSelected && !isGuestUser;
  // React runs the returned onLeave as cleanup when isOpen turns false, on unmount, or when
  // onLeave itself changes. The caller must therefore pass a stable function, or each redraw would
  // count as leaving. A layout cleanup also runs before ordinary effects of the same update.
  useLayoutEffect(() => (isOpen ? onLeave : undefined), [isOpen, onLeave]);

  if (!isSelected) return null;
  if (isGuestUser) {
    return (
      <EmptyView
        imageSrc={require('@/assets/icons/closed-eye-grey.png')}
        heading="Please login to import portfolio"
        button="Login"
        onButtonPress={checkLogin}
      />
    );
  }
  return (
    <View style={styles().screen}>
      {pills.length > 1 && (
        <View>
          <OptionPillsBg height={hp(7)} />
          <OptionPills
            containerStyle={styles().pills}
            options={pills}
            selectedOption={activePill}
            onOptionSelection={setActivePill}
          />
        </View>
      )}
      <TabWebView
        key={activePill}
        url={getServerWebviewUrl() + pages[activePill]}
        navigation={navigation}
        onScroll={props.toolbarStateHandler}
        isAuthWebview
      />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({ screen: { flex: 1 }, pills: { marginVertical: hp(1.2) } }),
);
