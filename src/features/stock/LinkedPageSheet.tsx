import { type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import type { RouteOpener } from '@/core/types';
import { BottomSheetWebview } from '@/ui/host';
import type { BottomSheetWebviewHandle } from '@/ui/host/web/BottomSheetWebview';
import { isClick, type LoadRequest } from '@/ui/host/web/loadRules';

export type PageSheetHandle = BottomSheetWebviewHandle;

interface LinkedPageSheetProps {
  ref?: Ref<PageSheetHandle>;
  url?: string | null;
  navigation?: RouteOpener;
  /** Whether a followed link closes the sheet even when its page could be shown on it. */
  closesOnLink?: (url: string) => boolean;
}

/** A server page on a sheet. A link to another screen closes the sheet, which would cover that. */
export function LinkedPageSheet({ ref, url, navigation, closesOnLink }: LinkedPageSheetProps) {
  const sheet = useRef<BottomSheetWebviewHandle>(null);
  useImperativeHandle(
    ref,
    () => ({
      openSheet: () => sheet.current?.openSheet(),
      closeSheet: () => sheet.current?.closeSheet(),
    }),
    [],
  );
  const leaving = useMemo<RouteOpener | undefined>(
    () =>
      navigation && {
        push: (screen, params) => {
          sheet.current?.closeSheet();
          navigation.push?.(screen, params);
        },
        navigate: (screen, params) => {
          sheet.current?.closeSheet();
          navigation.navigate?.(screen, params);
        },
      },
    [navigation],
  );
  const onRequest = (request: LoadRequest) => {
    if (request.url && isClick(request) && closesOnLink?.(request.url)) {
      sheet.current?.closeSheet();
    }
  };
  return (
    <BottomSheetWebview
      ref={sheet}
      url={url}
      navigation={leaving}
      extraOnShouldStartLoadWithRequest={onRequest}
    />
  );
}
