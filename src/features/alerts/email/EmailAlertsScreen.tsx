import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { AlertsTab } from '@/core/tabTables';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { LoadingView, LoadScroll, Toast, type ToastHandle } from '@/ui/widgets';
import type { AlertsTabProps } from '../types';
import { type AlertButtonItem, AlertSectionCard } from './AlertSectionCard';
import { type EmailAlertStatus, useEmailAlerts } from './useEmailAlerts';

interface Card {
  title: string;
  /** Country flag. */
  countryKey: string;
  /** What the server calls its description and its sample. */
  name: string;
  /** From an alert's key to its frequency. */
  frequencies: Record<string, string>;
  /** The key that ends them all; without it each is turned off by itself. */
  removeKey?: string;
}

const CARDS: readonly Card[] = [
  {
    title: 'Rapid Results Alert',
    countryKey: 'RAPID_RESULTS_ALERT',
    name: 'rapid_results',
    frequencies: { rr_hourly_alert: 'live', rr_daily_alert: 'daily' },
  },
  {
    title: 'Research Reports Alert',
    countryKey: 'RESEARCH_REPORTS_ALERT',
    name: 'research_reports',
    frequencies: { research_reports_alert: 'daily' },
    removeKey: 'research_reports_alert',
  },
  {
    title: 'Conference / Earnings Calls Alert',
    countryKey: 'EARNING_CALLS_ALERT',
    name: 'conference_earnings_calls',
    frequencies: { ec_hourly_alert: 'hourly', ec_daily_alert: 'daily' },
    removeKey: 'ec_alert_both',
  },
  {
    title: 'Upcoming Events Alert',
    countryKey: 'UPCOMING_EVENTS',
    name: 'events',
    frequencies: { upcoming_events_alert: 'daily' },
    removeKey: 'upcoming_events_alert',
  },
  {
    title: 'Corporate Announcements Alert',
    countryKey: 'CORPORATE_ANNOUNCEMENTS_ALERT',
    name: 'corporate_announcements',
    frequencies: { ca_hourly_alert: 'hourly', ca_daily_alert: 'daily' },
    removeKey: 'ca_alert_both',
  },
];

function buttonsOf(
  { frequencies, removeKey }: Card,
  { alertStatus = {} }: EmailAlertStatus,
): AlertButtonItem[] {
  const buttons = Object.entries(frequencies).map(([uniqKey, buttonText]) => ({
    uniqKey,
    buttonText,
    alertStatus: alertStatus[uniqKey],
  }));
  if (!removeKey) return buttons;
  const isOn = buttons.some((button) => button.alertStatus);
  return [...buttons, { uniqKey: removeKey, isRemoveBtn: true, alertStatus: isOn }];
}

interface EmailAlertsProps extends AlertsTabProps {
  openTab: (title: AlertsTab) => void;
}

/** News of companies by e-mail. */
export function EmailAlertsScreen(props: EmailAlertsProps) {
  const { ref, isSelected, baseRef, countryConfig, navigation, openTab } = props;
  const toast = useRef<ToastHandle>(null);
  const { loader, isChanging, setClearAlerts } = useEmailAlerts({
    host: () => baseRef,
    showToast: (text) => toast.current?.show(text),
    showLogin: baseRef.showLogin,
  });
  useImperativeHandle(ref, () => ({ getData: () => loader.load() }), [loader]);
  if (!isSelected) return null;
  return (
    <View style={styles().tab}>
      {/* Out of sight during a change, but in its place: the user may be far down. */}
      <View style={[styles().tab, isChanging && styles().hidden]} aria-hidden={isChanging}>
        <LoadScroll loader={loader} underMenu>
          {(settings) => (
            <>
              <Text style={styles().note}>
                Emails are sent for Stock Universes chosen in{' '}
                <Text
                  style={styles().link}
                  accessibilityRole="link"
                  onPress={() => openTab('Alpha Alerts')}
                >
                  Alpha Alerts
                </Text>
                .
              </Text>
              {CARDS.filter(({ countryKey }) => countryConfig[countryKey]).map((card) => (
                <AlertSectionCard
                  key={card.name}
                  title={card.title}
                  desc={settings.description_dict?.[card.name] ?? ''}
                  linkUrl={settings.urlsObj?.[card.name]}
                  navigation={navigation}
                  buttonList={buttonsOf(card, settings)}
                  setClearAlerts={setClearAlerts}
                />
              ))}
            </>
          )}
        </LoadScroll>
      </View>
      {isChanging && <LoadingView />}
      <Toast ref={toast} offset={180} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    tab: { flex: 1 },
    hidden: { opacity: 0 },
    note: {
      ...typographyStyles.regular[13],
      color: newColors.GREYSCALE_60,
      textAlign: 'center',
      marginTop: wp(4.27),
      marginHorizontal: wp(4.27),
    },
    link: { ...typographyStyles.medium[13], color: newColors.ACCENT_BLUE },
  }),
);
