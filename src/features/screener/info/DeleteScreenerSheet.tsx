import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { DeleteOnce } from '@/ui/host';
import { useLatest } from '@/ui/host/session';
import { BottomSheet, type SheetHandle } from '@/ui/widgets';
import { MY_SCREENERS_ID } from '../categories';
import { forgetScreener } from '../lists/openedScreeners';
import { screenerDeletion } from '../screenerService';
import type { BackOpener, ScreenerInfo } from '../types';

interface DeleteScreenerSheetProps {
  ref?: Ref<Pick<SheetHandle, 'open'>>;
  info: ScreenerInfo;
  /** The screener is deleted. */
  closeBS?: () => void;
  navigation?: BackOpener;
}

/** Asks before a screener goes, and leads to those that remain. */
export function DeleteScreenerSheet({ ref, info, closeBS, navigation }: DeleteScreenerSheetProps) {
  const sheet = useRef<SheetHandle>(null);
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open() }));
  const { screenId } = info;
  const shownId = useLatest(screenId);
  const close = () => sheet.current?.close();

  const onDone = (deletedId: Id) => {
    void forgetScreener(deletedId);
    // The user may have gone on meanwhile, to another screener or another screen.
    if (shownId.current !== deletedId) return;
    close();
    closeBS?.();
    // Its results would stay below the list otherwise.
    if (navigation?.isFocused?.() !== false) {
      navigation?.popTo?.('ScreenerList', { id: MY_SCREENERS_ID });
    }
  };

  return (
    <BottomSheet ref={sheet} height="40%" closeOnDragDown={false}>
      <View style={styles.content}>
        {screenId !== undefined && (
          <DeleteOnce
            key={screenId}
            // One that closed after a refusal would look as if the screener were gone.
            canRetry
            deletingWhat="Screener"
            {...screenerDeletion(screenId)}
            onCancel={close}
            onDone={() => onDone(screenId)}
          />
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ content: { padding: wp(4.27), paddingTop: hp(4) } });
