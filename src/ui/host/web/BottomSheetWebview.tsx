import { type Ref, useImperativeHandle, useRef } from 'react';
import { HostSheet, type HostSheetHandle } from '../sheets/HostSheet';
import { SVWebview, type SVWebviewProps } from './SVWebview';

export interface BottomSheetWebviewHandle {
  openSheet(): void;
  closeSheet(): void;
}

/** A web page on a sheet over the screen. */
export function BottomSheetWebview({
  ref,
  ...page
}: SVWebviewProps & { ref?: Ref<BottomSheetWebviewHandle> }) {
  const sheet = useRef<HostSheetHandle>(null);
  useImperativeHandle(
    ref,
    () => ({
      openSheet: () => sheet.current?.open(),
      closeSheet: () => sheet.current?.close(),
    }),
    [],
  );
  return (
    <HostSheet ref={sheet} isDraggable height="85%" scrolls={false}>
      <SVWebview {...page} />
    </HostSheet>
  );
}
