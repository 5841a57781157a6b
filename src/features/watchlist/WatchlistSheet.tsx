/*
 * Shows a bottom sheet for one watchlist whose body switches between a menu, a title editor and a
 * deletion view. A parent opens it through the ref handle, which first sets `mode` back to the
 * menu; the menu rows then change `mode`, and `mode` picks the body, the heading and the height.
 * The typed title and its fault are held by the sheet, while the editor draws them and sends the
 * change. Once a rename is done, the sheet closes and the parent is told.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, Text, View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { useChange } from '@/core/load';
import { notify } from '@/core/notice';
import { WATCHLIST_EDIT_URL } from '@/core/request/endpoints';
import { globalStyles, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id } from '@/core/types';
import { followWatchlists } from '@/core/userLists';
import { StockAddBottomSheet } from '@/ui/host';
import { SheetButton, TextField } from '@/ui/host/sheets/controls';
import type { StockAddBottomSheetHandle } from '@/ui/host/sheets/StockAddBottomSheet';
import { LoadingView } from '@/ui/widgets';
import WatchlistDelete from './WatchlistDelete';
import { findTitleFault } from './watchlistData';
import { watchlistTarget } from './watchlists';

export interface WatchlistSheetHandle {
  open(): void;
}

interface WatchlistSheetProps {
  ref?: Ref<WatchlistSheetHandle>;
  watchlistId: Id | null;
  watchlistName: string;
  /** Goes back to the server with a new title, which would lose it otherwise; none until it is known. */
  getDescription: () => string | undefined;
  onRenamed: () => void;
  onDeleted: () => void;
}

/**
 * The empty string is the menu. The other values double as the sheet's heading, so rewording one
 * changes what the user reads.
 */
type Mode = '' | 'Change Title' | 'Delete';

/**
 * Indexed by `mode` at render, so a new Mode needs an entry here too.
 */
const HEIGHTS = { '': '38%', 'Change Title': '35%', Delete: '38%' } as const;

/** The server makes this one, and its name stays. */
const DEFAULT_NAME = 'Default';

/** What can be done with a watchlist as a whole. */
export function WatchlistSheet(props: WatchlistSheetProps) {
  const { ref, watchlistId, watchlistName, onDeleted } = props;
  const sheet = useRef<StockAddBottomSheetHandle>(null);
  const [mode, setMode] = useState<Mode>('');
  /** As the user has changed it. */
  const [title, setTitle] = useState<{ text: string; fault: string }>();

  // Without a dependency list the handle is made anew at each render. The mode is reset before
  // opening, so that a sheet left in the editor or the deletion view starts from the menu again.
  useImperativeHandle(ref, () => ({
    open: () => {
      setMode('');
      sheet.current?.RBSheet.open();
    },
  }));

  const close = () => sheet.current?.closeDialog();
  const showMenu = () => setMode('');

  const drawContent = () => {
    if (mode === 'Delete') {
      return (
        <WatchlistDelete
          watchlistId={watchlistId}
          closeBottomSheet={showMenu}
          onWatchlistDeleteSuccess={onDeleted}
        />
      );
    }
    // `title` is undefined until the first keystroke: the field then shows the present name
    // without a fault, yet `isReady` is false because undefined is not ''. The text is judged
    // trimmed but kept as typed. With the name "Core", typing "Core " counts as "Core" and gives
    // the fault about a different name, while "Core 2" gives '' and enables the button.
    if (mode === 'Change Title') {
      return (
        <TitleEditor
          {...props}
          title={title?.text ?? watchlistName}
          fault={title?.fault ?? ''}
          isReady={title?.fault === ''}
          onChange={(text) => setTitle({ text, fault: findTitleFault(text.trim(), watchlistName) })}
          onDone={() => {
            close();
            props.onRenamed();
          }}
        />
      );
    }
    return (
      <>
        {watchlistName !== DEFAULT_NAME && (
          <Action
            label="Change Title"
            picture={icons.pencil}
            onPress={() => setMode('Change Title')}
          />
        )}
        <Action
          isDangerous
          label="Delete Watchlist"
          picture={require('@/assets/icons/delete.png')}
          onPress={() => setMode('Delete')}
        />
      </>
    );
  };

  // While a mode is chosen, the close icon leads back to the menu; only from the menu does it
  // close the sheet.
  return (
    <StockAddBottomSheet
      ref={sheet}
      actionText={mode}
      stockName="Watchlist"
      closeIconPress={mode ? showMenu : close}
      modalMainView={{ height: HEIGHTS[mode] }}
    >
      {drawContent()}
    </StockAddBottomSheet>
  );
}

interface ActionProps {
  label: string;
  picture: ImageSourcePropType;
  isDangerous?: boolean;
  onPress: () => void;
}

const Action = ({ label, picture, isDangerous, onPress }: ActionProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    style={({ pressed }) => [styles().action, pressed && styles().pressed]}
    onPress={onPress}
  >
    <Image source={picture} style={globalStyles.mediumIcon} />
    <Text style={[styles().label, isDangerous && styles().danger]}>{label}</Text>
  </Pressable>
);

interface TitleEditorProps extends Pick<WatchlistSheetProps, 'watchlistId' | 'getDescription'> {
  title: string;
  fault: string;
  isReady: boolean;
  onChange: (title: string) => void;
  onDone: () => void;
}

function TitleEditor(props: TitleEditorProps) {
  const { watchlistId, getDescription, fault, isReady } = props;
  const changes = useChange();

  const renameWatchlist = () => {
    // A phone's keyboard puts a space after a word that it suggests: no part of the title.
    const title = props.title.trim();
    const watchlistDesc = getDescription();
    // Only undefined stops the save. An empty description is a known one and is sent as it is.
    if (watchlistDesc === undefined) {
      notify('Please try again');
      return;
    }
    // The change carries the description along with the title. Its target is built from the id
    // alone, so changes to the same watchlist share one target.
    changes.send({
      path: WATCHLIST_EDIT_URL,
      method: POST_METHOD,
      fields: {
        watchlistTitle: title,
        watchlistId: watchlistId ?? '',
        watchlistDesc,
      },
      target: watchlistTarget(watchlistId ?? ''),
      subject: 'watchlists',
      isLast: true,
      // Runs for either outcome: a finished rename passes on the id with its new title, any other
      // end passes an empty object.
      onEnd: (isDone) => followWatchlists(isDone ? { ended: watchlistId, title } : {}),
      onDone: props.onDone,
    });
  };

  return (
    <View>
      <TextField
        isRequired
        label="Enter Watchlist Title"
        maxLength={60}
        value={props.title}
        onChangeText={props.onChange}
      />
      {fault !== '' && <Text style={styles().fault}>{fault}</Text>}
      <SheetButton
        label="Save Changes"
        isDisabled={!isReady}
        onPress={renameWatchlist}
        style={styles().button}
      />
      {changes.isRunning && <LoadingView />}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    action: { flexDirection: 'row', alignItems: 'center', minHeight: 52, gap: wp(3.2) },
    pressed: { opacity: 0.6 },
    label: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100, flexShrink: 1 },
    danger: { color: newColors.ACCENT_RED },
    fault: { ...typographyStyles.regular[12], color: newColors.ACCENT_RED, marginTop: wp(1.6) },
    button: { marginTop: hp(2.4) },
  }),
);
