import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { themed, wp } from '@/core/theme';
import { followTrades, trades } from '@/core/trades';
import type { RouteOpener } from '@/core/types';
import { requestStoragePermission } from '@/platform/download';
import { Tappable } from '@/platform/tappable';
import { type HostedTabProps, SVWebview } from '@/ui/host';
import { useSession } from '@/ui/host/session';
import { type ReportQuery, reportPageUrl, reportPdfUrl } from './addresses';

interface Props extends Omit<HostedTabProps, 'ref'> {
  navigation?: RouteOpener;
  queryParams?: ReportQuery;
}

/** The server's report on the user's portfolios, and the way to take it along. */
export function PortfolioReport(props: Props) {
  const { navigation, queryParams, isSelected, toolbarStateHandler } = props;
  const { baseURL, userState } = useSession();
  const { isLoggedIn } = userState;
  /** The page lets the user choose other portfolios, and tells them by its address. */
  const [pageUrl, setPageUrl] = useState('');
  const [tradesKnown, setTradesKnown] = useState(trades.count);

  // The page doesn't learn of a trade by itself: it would go on to tell the old holdings.
  useEffect(() => {
    if (!isSelected) return;
    const renew = () => setTradesKnown(trades.count);
    renew();
    return followTrades({ isOld: true }, renew);
  }, [isSelected]);

  useEffect(() => {
    // The document will be saved from another screen.
    if (isLoggedIn) requestStoragePermission().catch(() => undefined);
  }, [isLoggedIn]);

  return (
    <View style={styles().screen}>
      <SVWebview
        key={tradesKnown}
        url={reportPageUrl(queryParams)}
        navigation={navigation}
        onScroll={toolbarStateHandler}
        isAuthWebview
        setNavigationStateUrl={setPageUrl}
      />
      {isLoggedIn && !!pageUrl && (
        <Tappable
          style={({ pressed }) => [styles().button, pressed && styles().pressed]}
          accessibilityRole="button"
          accessibilityLabel="Open as PDF"
          onPress={() =>
            navigation?.navigate?.('PdfViewer', {
              title: 'Portfolio Report',
              url: reportPdfUrl(baseURL ?? '', pageUrl),
            })
          }
        >
          <Image source={require('@/assets/icons/alerts/pdfIcon.png')} style={styles().picture} />
        </Tappable>
      )}
    </View>
  );
}

const styles = themed(() => {
  const diameter = wp(13.87);
  return StyleSheet.create({
    screen: { flex: 1 },
    button: {
      position: 'absolute',
      right: 25,
      bottom: 100,
      width: diameter,
      height: diameter,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: diameter / 2,
      backgroundColor: '#FFFFFF',
      boxShadow: '0px 2px 6px rgba(0, 0, 0, 0.3)',
    },
    pressed: { opacity: 0.6 },
    picture: { width: diameter / 2, height: diameter / 2, resizeMode: 'contain' },
  });
});
