/*
 * Shows a screener's description and query in a bottom sheet and, for the user's own screeners,
 * offers to edit or delete it. The parent holds the handle and opens the sheet through `RBSheet`.
 * Editing closes the sheet and goes to a web page; deleting closes it and, after a pause, opens a
 * second sheet that asks first and does the deletion. The two sheets are siblings, so closing the
 * first leaves the second mounted.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { Platform, StyleSheet, Text, View } from 'react-native';
import { WEBVIEW_BASE_URL } from '@/core/constants';
import { addressBelow } from '@/core/pageAddress';
import { EDIT_CUSTOM_SCREENER_WEBVIEW } from '@/core/request/endpoints';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { getServerWebviewUrl } from '@/core/utils';
import { CardButton } from '@/ui/display';
import { useTimers } from '@/ui/host/timers';
import { BottomSheet, SheetFrame, type SheetHandle, SVScrollView } from '@/ui/widgets';
import { MY_SCREENERS_ID } from '../categories';
import type { BackOpener, ScreenerInfo } from '../types';
import { DeleteScreenerSheet } from './DeleteScreenerSheet';

export interface ScreenerBottomSheetHandle {
  /** Opens and closes the sheet. */
  readonly RBSheet: SheetHandle;
}

interface ScreenerBottomSheetProps {
  ref?: Ref<ScreenerBottomSheetHandle>;
  /**
   * May be missing until a screener is picked; the sheet then renders without a title or texts.
   */
  info?: ScreenerInfo;
  /** The category that it was opened from: users change and delete their own screeners. */
  categoryId?: string;
  /** The screener is deleted. */
  closeScreenerBS?: () => void;
  /** The page on which the screener is changed has been opened. */
  onEdit?: () => void;
  navigation?: BackOpener;
}

/** For the one sheet to be gone when the other comes. */
const SHEET_CHANGE_MS = Platform.OS === 'ios' ? 1000 : 100;

/** What a screener looks for. */
export function ScreenerBottomSheet(props: ScreenerBottomSheetProps) {
  const { ref, info = {}, categoryId, closeScreenerBS, navigation } = props;
  const sheet = useRef<SheetHandle>(null);
  // Stays null unless the screener is the user's own, as the sheet behind it isn't rendered
  // otherwise.
  const deleteSheet = useRef<SheetHandle>(null);
  const timers = useTimers();
  const closeDialog = () => sheet.current?.close();
  // Has no dependency list, so the handle is made anew on each render. A caller should read
  // `ref.current` at the time of the call and not keep `RBSheet`.
  useImperativeHandle(ref, () => ({
    RBSheet: { open: () => sheet.current?.open(), close: closeDialog },
  }));

  // The sheet is closed and `onEdit` called before the page is opened. `onEdit` runs even where no
  // `navigation` was passed and no page follows.
  const edit = () => {
    closeDialog();
    props.onEdit?.();
    const page = getServerWebviewUrl() + WEBVIEW_BASE_URL + EDIT_CUSTOM_SCREENER_WEBVIEW;
    navigation?.navigate?.('WebView', {
      url: addressBelow(page, info.screenId),
      webviewHeading: 'Edit Screener',
    });
  };

  const askToDelete = () => {
    closeDialog();
    // The wait is 1000 ms on iOS and 100 ms elsewhere. The ref is read when the time is up, so if
    // the delete sheet is gone by then, nothing opens.
    timers.later(() => deleteSheet.current?.open(), SHEET_CHANGE_MS);
  };

  // Decides on the buttons and the delete sheet together, so "Delete" is never shown without the
  // sheet that it opens. It goes by the category the sheet was opened from, not by anything in
  // `info`.
  const isOwn = categoryId === MY_SCREENERS_ID;
  return (
    <>
      <BottomSheet ref={sheet} height="60%" closeOnDragDown={false}>
        <SheetFrame title={info.title} titleLines={3} onClose={closeDialog}>
          {isOwn && (
            <View style={styles().buttons}>
              <CardButton
                ButtonName="Edit"
                iconSource={icons.pencil}
                style={styles().button}
                onPress={edit}
              />
              <CardButton
                ButtonName="Delete"
                iconSource={require('@/assets/icons/delete.png')}
                style={styles().button}
                onPress={askToDelete}
              />
            </View>
          )}
          <SVScrollView contentContainerStyle={styles().texts}>
            {!!info.description && (
              <>
                <Text style={styles().heading} accessibilityRole="header">
                  Screener Description
                </Text>
                <Text style={styles().text}>{info.description}</Text>
              </>
            )}
            <Text style={styles().heading} accessibilityRole="header">
              Query Used
            </Text>
            <Text style={styles().text}>{info.query}</Text>
          </SVScrollView>
        </SheetFrame>
      </BottomSheet>
      {isOwn && (
        <DeleteScreenerSheet
          ref={deleteSheet}
          info={info}
          closeBS={closeScreenerBS}
          navigation={navigation}
        />
      )}
    </>
  );
}

/**
 * The two buttons share the row's width equally through `flex: 1`, whatever the length of their
 * names.
 */
const styles = themed(() =>
  StyleSheet.create({
    buttons: { flexDirection: 'row', gap: wp(3.2), paddingHorizontal: wp(4.27) },
    button: { flex: 1 },
    texts: { paddingHorizontal: wp(4.27), paddingBottom: hp(5) },
    heading: {
      ...typographyStyles.semiBold[14],
      color: newColors.GREYSCALE_100,
      marginTop: hp(2),
    },
    text: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_60, marginTop: hp(0.6) },
  }),
);
