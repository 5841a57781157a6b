/*
 * Takes a title and an optional description and hands them to the caller, then stays locked under
 * a loading view until the caller calls `again`. A ref guard stops repeated taps at once, while
 * the `isSending` state only controls what is drawn.
 */
import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { OnceOnly } from '@/core/load';
import { hp, themed } from '@/core/theme';
import { LoadingView } from '@/ui/widgets';
import { SheetButton, TextField } from './controls';

interface TitleFormProps {
  /** "Watchlist" or "Portfolio". */
  kind: string;
  /** Called once, and again only after `again`, which leaves the texts as they are. */
  onCreate: (title: string, description: string, again: () => void) => void;
  /**
   * Without it there is no Cancel button.
   */
  onCancel?: () => void;
}

/** Names a new list of the user's. */
export function TitleForm({ kind, onCreate, onCancel }: TitleFormProps) {
  const [title, setTitle] = useState('');
  const [description, setDescription] = useState('');
  const [isSending, setSending] = useState(false);
  const once = useRef(new OnceOnly()).current;

  // The guard is taken synchronously, so a second tap that comes before the loading view is drawn
  // does nothing. A caller whose request fails must call `again`, or the form can't be sent a
  // second time.
  const create = () => {
    if (!once.take()) return;
    Keyboard.dismiss();
    setSending(true);
    onCreate(title, description, () => {
      once.release();
      setSending(false);
    });
  };

  return (
    <View>
      <TextField
        isRequired
        hasCounter
        label={`Enter ${kind} Title`}
        maxLength={60}
        value={title}
        onChangeText={setTitle}
      />
      <TextField
        hasCounter
        label={`Enter ${kind} description (optional)`}
        maxLength={260}
        value={description}
        onChangeText={setDescription}
      />
      <SheetButton
        label={`Create ${kind}`}
        isDisabled={!title}
        onPress={create}
        style={styles().button}
      />
      {onCancel && (
        <SheetButton isOutlined label="Cancel" onPress={onCancel} style={styles().button} />
      )}
      {isSending && <LoadingView />}
    </View>
  );
}

const styles = themed(() => StyleSheet.create({ button: { marginTop: hp(2.4) } }));
