/*
 * Shows a card about stock reports and a button that asks the server for the report on one stock,
 * then opens the address it gets back on the `PdfViewer` route. A press runs `download`, which
 * takes the `once` lock, makes an abort controller and sends the request. Both callbacks begin
 * with `end`, which gives the lock back and stops the spinner. Lock and controller sit in refs
 * because they must outlast a render without causing one, while `refreshing` is state because the
 * button is drawn from it.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { failureText, OnceOnly } from '@/core/load';
import { addressBelow } from '@/core/pageAddress';
import { STOCK_REPORT_URL } from '@/core/request/endpoints';
import { callService } from '@/core/request/service';
import type { SessionProps } from '@/core/session';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, RouteOpener } from '@/core/types';
import { getServerWebviewUrl } from '@/core/utils';
import type { ScreenHost } from '@/ui/host/types';
import { Card } from '../Section';

export interface StockReportProps extends Pick<SessionProps, 'appToken' | 'userState'> {
  stockId: Id;
  /**
   * Serves twice: the request gets it as its handler, and the toast for the remaining failures is
   * shown through it.
   */
  baseRef?: ScreenHost | null;
  navigation?: RouteOpener;
}

/** Refusals to which every host has an answer of its own. */
const ANSWERED_BY_HOST = [3, 5, 100, 400, 403, 500];

/** Fetches the report on the stock that the server writes on demand. */
export function StockReport(props: StockReportProps) {
  const { stockId, baseRef, appToken, userState, navigation } = props;
  const styles = themedStyles();
  const [refreshing, setRefreshing] = useState(false);
  // Stays null until the first press, so the cleanup on unmount has to allow for there being
  // nothing to abort.
  const request = useRef<AbortController>(null);
  // State alone would not stop a quick double press, since `disabled` takes effect only with the
  // next render; the lock answers at once. The constructor runs on each render, but `useRef` keeps
  // the first instance.
  const once = useRef(new OnceOnly()).current;
  // A report that comes after the user has gone elsewhere must not open.
  useEffect(() => () => request.current?.abort(), []);

  // Undoes both halves of what `download` set up. If either callback left it out, the spinner
  // would stay and the lock would not be given back for another press.
  const end = () => {
    once.release();
    setRefreshing(false);
  };

  const download = () => {
    if (!once.take()) return;
    // An aborted controller cannot be used again, so each request gets its own. The ref then
    // points at the one that the unmount cleanup has to abort.
    request.current = new AbortController();
    setRefreshing(true);
    callService<{ stockReportUrl?: string }>({
      baseURL: `${getServerWebviewUrl()}mapp/v1/`,
      path: addressBelow(STOCK_REPORT_URL, stockId),
      appToken,
      userToken: userState.token,
      handler: baseRef,
      event: 'none',
      signal: request.current.signal,
      onSuccess: ({ body }) => {
        // Comes before the navigation, so that the button is ready again if this screen stays
        // mounted beneath the viewer.
        end();
        navigation?.navigate?.('PdfViewer', { title: '', url: body.stockReportUrl });
      },
      onFailure: (message, status) => {
        end();
        // A failure without a status shows no toast here, nor does one from the list: 403 is left
        // to the host, while 404 gets a toast.
        if (status !== undefined && !ANSWERED_BY_HOST.includes(status)) {
          baseRef?.showToast?.(failureText(message));
        }
      },
    });
  };
  return (
    <View style={styles.container}>
      <Card style={styles.card}>
        <Image source={icons.stockReport2x} style={styles.logo} />
        <Text style={styles.title} accessibilityRole="header">
          Insightful Stock Insights
        </Text>
        <Text style={styles.text}>
          Empower your investment decisions with our insightful stock reports. Get comprehensive
          information on individual stocks, sector-wise and stock-wise performance metrics and more.
        </Text>
      </Card>
      <Pressable
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        accessibilityRole="button"
        accessibilityLabel="Download Live stock report"
        aria-disabled={refreshing}
        aria-busy={refreshing}
        disabled={refreshing}
        onPress={download}
      >
        <Text style={styles.label}>Download Live</Text>
        <Image source={icons.stockReport2x} style={styles.smallLogo} />
        <View style={styles.end}>
          {refreshing ? (
            <ActivityIndicator size="small" color={newColors.ACCENT_BLUE} />
          ) : (
            <Image source={icons.viewPDF} style={styles.pdf} />
          )}
        </View>
      </Pressable>
    </View>
  );
}

/**
 * `end` takes the width left over in the button and pushes its child to the right edge, so the
 * spinner and the PDF icon replace each other in the same place.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    container: { marginHorizontal: wp(3), marginTop: hp(1.97) },
    card: { padding: wp(4.27) },
    logo: { width: wp(60), height: hp(5), resizeMode: 'contain', alignSelf: 'center' },
    title: {
      ...typographyStyles.semiBold[18],
      color: newColors.GREYSCALE_100,
      marginTop: hp(1.97),
    },
    text: { ...typographyStyles.regular[13], color: newColors.GREYSCALE_60, marginTop: hp(1) },
    button: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      marginTop: hp(1.97),
      paddingHorizontal: wp(4.27),
      borderWidth: 1,
      borderRadius: wp(2.13),
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: newColors.GREYSCALE_0,
    },
    pressed: { backgroundColor: newColors.ACCENT_BLUE_0 },
    // In large text the two make room for what stands at the end.
    label: { ...typographyStyles.medium[14], flexShrink: 1, color: newColors.ACCENT_BLUE },
    smallLogo: {
      flexShrink: 1,
      width: wp(35),
      height: hp(3),
      marginLeft: wp(2.13),
      resizeMode: 'contain',
    },
    end: { flexGrow: 1, alignItems: 'flex-end' },
    pdf: { width: wp(6.4), height: wp(6.4), resizeMode: 'contain' },
  }),
);
