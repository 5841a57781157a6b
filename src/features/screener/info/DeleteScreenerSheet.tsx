import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { failureText, OnceOnly } from '@/core/load';
import { hp, wp } from '@/core/theme';
import {
  BottomSheet,
  DeleteConfirmation,
  LoadingView,
  type SheetHandle,
  Toast,
  type ToastHandle,
} from '@/ui/widgets';
import { MY_SCREENERS_ID } from '../categories';
import { forgetScreener } from '../lists/openedScreeners';
import { deleteScreener } from '../screenerService';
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
  const toast = useRef<ToastHandle>(null);
  const once = useRef(new OnceOnly()).current;
  const [isDeleting, setDeleting] = useState(false);
  useImperativeHandle(ref, () => ({ open: () => sheet.current?.open() }));

  const confirm = () => {
    const { screenId } = info;
    if (screenId === undefined || !once.take()) return;
    setDeleting(true);
    deleteScreener(screenId, {
      onEnd: () => {
        once.release();
        setDeleting(false);
      },
      onDone: () => {
        sheet.current?.close();
        void forgetScreener(screenId);
        closeBS?.();
        // Its results would stay below the list otherwise.
        navigation?.popTo?.('ScreenerList', { id: MY_SCREENERS_ID });
      },
      // A sheet that closed now would look as if the screener were gone.
      onFailure: (message) => toast.current?.show(failureText(message)),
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
      {isDeleting && <LoadingView />}
      <Toast ref={toast} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ content: { padding: wp(4.27), paddingTop: hp(4) } });
