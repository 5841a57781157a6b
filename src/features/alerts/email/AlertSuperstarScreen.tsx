import { useImperativeHandle, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { LoadingView, LoadScroll, Toast, type ToastHandle } from '@/ui/widgets';
import { PillBar, useRoutePill } from '../PillBar';
import type { AlertsTabProps } from '../types';
import { type AlertButtonItem, AlertSectionCard } from './AlertSectionCard';
import { DailyDealsSample } from './DailyDealsSample';
import { type EmailAlertStatus, useEmailAlerts } from './useEmailAlerts';

const SUPERSTAR = 'Superstar';
const DEALS = 'Deals';
const PILLS = [SUPERSTAR, DEALS];

/** What prominent investors do, and the large trades of each day: as e-mails and as spreadsheets. */
export function AlertSuperstarScreen(props: AlertsTabProps) {
  const { ref, isSelected, baseRef, countryConfig, toolbarStateHandler, route, userState } = props;
  const { params } = route;
  const [pill, setPill] = useRoutePill(
    params,
    params?.subTabName === 'DEALS_KEY' ? DEALS : SUPERSTAR,
  );
  const toast = useRef<ToastHandle>(null);
  const showToast = (text: string) => toast.current?.show(text);
  const { loader, isChanging, setClearAlerts } = useEmailAlerts({
    host: () => baseRef,
    showToast,
    showLogin: baseRef.showLogin,
  });
  useImperativeHandle(ref, () => ({ getData: () => loader.load() }), [loader]);
  if (!isSelected) return null;

  const address = userState.email || 'email';

  const drawSuperstar = ({ alertStatus = {}, superstarData, urlsObj }: EmailAlertStatus) => {
    const button = (buttonText: string, hideButton = false): AlertButtonItem => {
      const uniqKey = `ss_${buttonText}_alert`;
      return { buttonText, uniqKey, hideButton, alertStatus: alertStatus[uniqKey] };
    };
    return (
      <>
        <AlertSectionCard
          title="Superstar Alert"
          desc={`This single alert tracks all superstar shareholding changes ${
            countryConfig.SUPERSTAR_BULK_AND_BLOCK_DEALS ? 'and bulk block deals' : ''
          }`}
          desc2={`All superstar alerts are sent to your ${address}`}
          buttonList={[
            button('hourly', !countryConfig.SUPERSTAR_HOURLY_ALERT),
            button('daily'),
            button('weekly'),
          ]}
          setClearAlerts={setClearAlerts}
        />
        <DailyDealsSample
          data={superstarData}
          title="Latest Superstar Action"
          downloadText="Download daily superstar action for"
          url={urlsObj?.superstar_sample_excel}
          showToast={showToast}
        />
      </>
    );
  };

  const drawDeals = ({ alertStatus = {}, dealsData, urlsObj }: EmailAlertStatus) => {
    const daily = { uniqKey: 'daily_deals_alert', alertStatus: alertStatus.daily_deals_alert };
    const kinds = [
      countryConfig.SUPERSTAR_BULK_AND_BLOCK_DEALS ? 'Bulk, Block,' : '',
      countryConfig.SUPERSTAR_INSIDER_TRADES_AND_SAST ? 'Insider' : '',
      countryConfig.HIDE_SAST ? '' : 'and SAST',
    ].join(' ');
    return (
      <>
        <AlertSectionCard
          title="Daily Deals Alert"
          desc={`This alert tracks all daily deals - ${kinds} trades declared during the day`}
          desc2={`Daily deals excel is sent to your ${address} everyday and can be downloaded from links below`}
          buttonList={[
            { ...daily, buttonText: 'daily' },
            { ...daily, isRemoveBtn: true },
          ]}
          setClearAlerts={setClearAlerts}
        />
        <DailyDealsSample
          data={dealsData}
          title="Latest Deals"
          downloadText="Download daily deals for"
          url={urlsObj?.daily_deals_sample_excel}
          showToast={showToast}
        />
      </>
    );
  };

  return (
    <View style={styles().tab}>
      <LoadScroll
        loader={loader}
        header={<PillBar options={PILLS} selectedOption={pill} onOptionSelection={setPill} />}
        onScroll={toolbarStateHandler}
        underMenu
      >
        {(settings) => (
          <>
            <Text style={styles().address}>Email alerts are being sent to {address}</Text>
            {pill === DEALS ? drawDeals(settings) : drawSuperstar(settings)}
          </>
        )}
      </LoadScroll>
      {isChanging && <LoadingView />}
      <Toast ref={toast} />
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    tab: { flex: 1 },
    address: {
      ...typographyStyles.regular[13],
      color: newColors.GREYSCALE_60,
      textAlign: 'center',
      marginTop: wp(4.27),
      marginHorizontal: wp(4.27),
    },
  }),
);
