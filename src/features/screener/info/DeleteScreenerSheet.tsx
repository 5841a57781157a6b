import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChange } from '@/core/load';
import { hp, wp } from '@/core/theme';
import { BottomSheet, DeleteConfirmation, LoadingView, type SheetHandle } from '@/ui/widgets';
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
  const changes = useChange();
  useImperativeHandle(ref, () => ({
    open: () => {
      changes.reopen();
      sheet.current?.open();
    },
  }));

  const confirm = () => {
    const { screenId } = info;
    if (screenId === undefined) return;
    // After a refusal the sheet stays: one that closed would look as if the screener were gone.
    changes.send({
      ...screenerDeletion(screenId),
      isLast: true,
      onDone: () => {
        sheet.current?.close();
        void forgetScreener(screenId);
        closeBS?.();
        // Its results would stay below the list otherwise.
        navigation?.popTo?.('ScreenerList', { id: MY_SCREENERS_ID });
      },
    });
  };

  return (
    <BottomSheet ref={sheet} height="40%" closeOnDragDown={false}>
      <View style={styles.content}>
        <DeleteConfirmation
          deletingWhat="Screener"
          onConfirmPress={confirm}
          onCancelPress={() => sheet.current?.close()}
        />
      </View>
      {changes.isRunning && <LoadingView />}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ content: { padding: wp(4.27), paddingTop: hp(4) } });
