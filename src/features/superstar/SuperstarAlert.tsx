import { type Ref, useImperativeHandle, useRef } from 'react';
import { useLoadState } from '@/core/load';
import { hp, wp } from '@/core/theme';
import type { CountryScreenConfig, RouteOpener } from '@/core/types';
import { AlertSectionCard, useEmailAlerts } from '@/features/alerts';
import { device } from '@/platform/device';
import { useSession } from '@/ui/host/session';
import type { ScreenHost } from '@/ui/host/types';
import {
  BottomSheet,
  LoadingView,
  LoadScroll,
  RetryLine,
  SheetFrame,
  type SheetHandle,
  type ToastHandle,
} from '@/ui/widgets';

export interface SuperstarAlertHandle {
  open: () => void;
}

interface SuperstarAlertProps {
  ref?: Ref<SuperstarAlertHandle>;
  countryConfig: CountryScreenConfig;
  navigation?: RouteOpener;
  baseRef?: ScreenHost | null;
}

/** Switches the e-mail about what all investors do, by how often it comes. */
export function SuperstarAlert({ ref, countryConfig, navigation, baseRef }: SuperstarAlertProps) {
  const { email } = useSession().userState;
  const sheet = useRef<SheetHandle>(null);
  const toast = useRef<ToastHandle>(null);
  const { loader, settings, isChanging, setClearAlerts } = useEmailAlerts({
    host: () => ({ ...baseRef, showToast: (text) => toast.current?.show(text, 3000) }),
    showToast: (text) => toast.current?.show(text, 3000),
  });
  const { value, failure } = useLoadState(loader);
  // Read each time: they may have been changed elsewhere, or by a sign-in.
  useImperativeHandle(ref, () => ({
    open: () => {
      sheet.current?.open();
      loader.load();
    },
  }));

  const button = (buttonText: string, uniqKey: string) => ({
    buttonText,
    uniqKey,
    alertStatus: settings?.alertStatus?.[uniqKey],
  });
  const deals = countryConfig.SUPERSTAR_BULK_AND_BLOCK_DEALS ? 'and bulk block deals' : '';
  return (
    <BottomSheet ref={sheet} height={device.isNotchedIphone() ? '36%' : '42%'}>
      <SheetFrame onClose={() => sheet.current?.close()} toastRef={toast}>
        {failure && !value ? (
          // The sheet is too low for a picture above the button.
          <RetryLine message={failure.message} onRetry={loader.retry} />
        ) : (
          <LoadScroll loader={loader} hideScrollToTop contentContainerStyle={CONTENT}>
            {() => (
              <AlertSectionCard
                title="Superstar Alert"
                desc={`This single alert tracks all superstar shareholding changes ${deals}`}
                desc2={`All superstar alerts are sent to your ${email || 'email'}`}
                buttonList={[
                  ...(countryConfig.SUPERSTAR_HOURLY_ALERT
                    ? [button('hourly', 'ss_hourly_alert')]
                    : []),
                  button('daily', 'ss_daily_alert'),
                  button('weekly', 'ss_weekly_alert'),
                ]}
                setClearAlerts={setClearAlerts}
                navigation={navigation}
              />
            )}
          </LoadScroll>
        )}
        {isChanging && <LoadingView />}
      </SheetFrame>
    </BottomSheet>
  );
}

const CONTENT = { paddingHorizontal: wp(4), paddingBottom: hp(2) };
