/*
 * Shows the user's note on a stock, folded when it is long, and edits it in a sheet. Each change
 * of the text goes both to the state of the edit card and to `unsavedNotes`, which outlives the
 * card. Opening the sheet mounts a new card that starts from the unsaved text, or else from the
 * note. A successful save hands the text to `onSave`; when the owner passes a note back, unsaved
 * text that equals it is dropped.
 */
import { type Ref, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useChange } from '@/core/load';
import { fontsize, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { fontScale } from '@/platform/screen';
import { SheetButton } from '@/ui/host/sheets/controls';
import { HostSheet, type HostSheetHandle } from '@/ui/host/sheets/HostSheet';
import { EmptyView, WrappedTextInput } from '@/ui/widgets';
import { noteChange } from '../stockService';
import type { StockTabProps } from '../types';
import { EditButton } from './controls';
import { unsavedNotes } from './unsavedNotes';

const TOAST_MS = 1500;
/**
 * The field takes no more characters than this.
 */
const LONGEST_NOTE = 1000;
const LINES_WHEN_FOLDED = 13;
/**
 * A function, so that the font size is read when it is needed. The style of the note and the line
 * count in FoldedNote must both use it, or the count would be wrong.
 */
const lineHeight = () => fontsize[14] * 1.5;

interface StockMyNotesScreenProps extends StockTabProps {
  /**
   * Empty when there is no note; the button, the sheet title and the empty view go by that.
   */
  note: string;
  /**
   * Called with the text that was sent, once the server has accepted it, even if the sheet has
   * been closed by then.
   */
  onSave: (note: string) => void;
  /** No answer has come: the server may have the new note all the same. */
  onLost: () => void;
}

/** The user's private note on a stock. */
export function StockMyNotesScreen(props: StockMyNotesScreenProps) {
  const { note } = props;
  const stock = String(props.stockId);
  const sheet = useRef<HostSheetHandle>(null);
  // Serves as the key of the edit card. The card reads its draft only when it mounts, so each
  // press of the button has to make a new one; with the same key the sheet would open with the
  // text of the last time.
  const [opened, setOpened] = useState(0);

  // Also what was saved although its answer never came.
  useEffect(() => unsavedNotes.dropSaved(stock, note), [stock, note]);

  return (
    <View>
      <View style={styles().header}>
        <Text style={styles().title} accessibilityRole="header">
          Your Notes
        </Text>
        <EditButton
          title={note ? 'EDIT' : 'ADD'}
          editBtnHandler={() => {
            setOpened((count) => count + 1);
            sheet.current?.open();
          }}
        />
      </View>
      {note ? (
        <FoldedNote note={note} />
      ) : (
        <View style={styles().empty}>
          <EmptyView
            imageSrc={require('@/assets/icons/closed-eye-grey.png')}
            heading="See the your key points"
            message="Create your private note for each stock"
          />
        </View>
      )}
      <HostSheet
        ref={sheet}
        coverScreen
        height="63%"
        title={note ? 'Edit your notes' : 'Add a new note'}
      >
        <StockMyNotesEditPopupCard
          key={opened}
          {...props}
          draft={unsavedNotes.get(stock)}
          onClose={() => sheet.current?.close()}
        />
      </HostSheet>
    </View>
  );
}

/** A long note shows its first lines only. */
function FoldedNote({ note }: { note: string }) {
  // Zero until the hidden copy has been laid out, so the note is drawn whole at first.
  const [lines, setLines] = useState(0);
  const [isFolded, setFolded] = useState(true);
  // The height of the hidden copy is divided by the height of a line, enlarged by the text size of
  // the system. With a line height of 20 and a scale of 1.5, a height of 420 gives 14 lines, one
  // more than 13, and the note folds. At 390 it has 13 and is shown whole without a button.
  const isLong = lines > LINES_WHEN_FOLDED;
  return (
    <View style={styles().card}>
      {/* A text that is cut off reports only the lines that are left. */}
      <Text
        style={[styles().note, styles().measured]}
        aria-hidden
        onLayout={({ nativeEvent }) =>
          setLines(Math.round(nativeEvent.layout.height / (lineHeight() * fontScale())))
        }
      >
        {note}
      </Text>
      <Text
        style={styles().note}
        numberOfLines={isLong && isFolded ? LINES_WHEN_FOLDED : undefined}
        selectable
      >
        {note}
      </Text>
      {isLong && (
        <SheetButton
          label={isFolded ? 'MORE' : 'HIDE'}
          isOutlined={!isFolded}
          onPress={() => setFolded(!isFolded)}
          style={styles().toggle}
        />
      )}
    </View>
  );
}

interface EditCardProps extends StockMyNotesScreenProps {
  /**
   * Undefined when nothing is unsaved.
   */
  draft: string | undefined;
  onClose: () => void;
  ref?: Ref<never>;
}

function StockMyNotesEditPopupCard(props: EditCardProps) {
  // The note stands in only for an undefined draft. An empty string remains, so a user who has
  // cleared the field does not find the old text in it again.
  const { note, draft = note, stockId, baseRef, onSave, onLost, onClose } = props;
  const [text, setText] = useState(draft);
  const changes = useChange();
  const stock = String(stockId);
  // Turns false when this card is unmounted, also when a new opening replaces it. An answer that
  // comes later can thus tell that the sheet is no longer its own.
  const isOpen = useRef(true);
  useEffect(
    () => () => {
      isOpen.current = false;
    },
    [],
  );

  // Stores first and then drops what equals the note. With the note "newer", typing "newer one" is
  // kept, and going back to "newer" leaves nothing behind that could hide a later note.
  const keep = (unsaved: string) => {
    unsavedNotes.set(stock, unsaved);
    unsavedNotes.dropSaved(stock, note);
  };

  /** It may have been closed meanwhile, and opened again for another text. */
  const close = () => {
    if (isOpen.current) onClose();
  };

  // The handlers use the text as it was when SAVE was pressed, not what has been typed since.
  const save = () =>
    changes.send({
      ...noteChange(stockId, text),
      stockCountry: baseRef?.stockCountry,
      target: ['note', stock].join(),
      isLast: true,
      onDone: ({ head }) => {
        if (head.statusDescription) baseRef?.showToast?.(head.statusDescription, TOAST_MS);
        // Removes the unsaved text only if it is the one just saved. What was typed while the
        // request was running stays for the next opening.
        unsavedNotes.dropSaved(stock, text);
        onSave(text);
        close();
      },
      onFailure: (_message, status) => {
        // CANCEL may have deleted the text while it was on its way, so a refused one is put back.
        // If there is unsaved text already, it may be newer and is left alone.
        if (!unsavedNotes.has(stock)) keep(text);
        // Without a status no answer came, so the owner has to find out which note the server
        // holds.
        if (status === undefined) onLost();
        close();
      },
    });

  // Gives up the unsaved text, so the next opening starts from the note. A save that is already on
  // its way is not stopped.
  const cancel = () => {
    unsavedNotes.delete(stock);
    onClose();
  };

  return (
    <View>
      <WrappedTextInput
        multiline
        style={styles().input}
        value={text}
        maxLength={LONGEST_NOTE}
        placeholder="Add your notes"
        placeholderTextColor={newColors.GREYSCALE_80}
        accessibilityLabel="Add your notes"
        onChangeText={(typed) => {
          // The state feeds the field; the second call is what survives when the sheet is closed
          // without saving.
          setText(typed);
          keep(typed);
        }}
      />
      <View style={styles().buttons}>
        <SheetButton isOutlined label="CANCEL" onPress={cancel} style={styles().half} />
        <SheetButton label="SAVE" onPress={save} style={styles().half} />
      </View>
    </View>
  );
}

/**
 * The hidden copy in `measured` is taken out of the layout and inset by the padding of the card.
 * It therefore wraps at the same width as the visible text, which the line count relies on, so
 * change `padding`, `left` and `right` together.
 */
const styles = themed(() =>
  StyleSheet.create({
    header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: {
      ...typographyStyles.semiBold[16],
      color: newColors.GREYSCALE_100,
      flexShrink: 1,
      paddingLeft: wp(4.27),
    },
    card: {
      marginHorizontal: wp(3.2),
      padding: wp(4.27),
      borderRadius: wp(2.13),
      // In a browser the uncut copy would lengthen the page.
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_0,
    },
    note: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      lineHeight: lineHeight(),
      textAlign: 'justify',
    },
    measured: { position: 'absolute', left: wp(4.27), right: wp(4.27), opacity: 0 },
    toggle: { alignSelf: 'flex-end', marginTop: wp(3.2) },
    empty: { minHeight: hp(70) },
    input: {
      ...typographyStyles.regular[14],
      height: hp(37),
      padding: wp(3.2),
      borderWidth: 1,
      borderRadius: wp(1.07),
      borderColor: newColors.GREYSCALE_100_2,
      color: newColors.GREYSCALE_100,
      textAlignVertical: 'top',
    },
    buttons: { flexDirection: 'row', gap: wp(4.27), marginVertical: wp(4.27) },
    half: { flex: 1 },
  }),
);
