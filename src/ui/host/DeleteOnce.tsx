import { useRef, useState } from 'react';
import { View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { type Change, OnceOnly, sendChange } from '@/core/load';
import { DeleteConfirmation, LoadingView } from '@/ui/widgets';

interface DeleteOnceProps extends Omit<Change<unknown>, 'method'> {
  /** Completes "Are you sure about deleting this ". */
  deletingWhat: string;
  /** In place of that sentence. */
  question?: string;
  onCancel: () => void;
  onSending?: () => void;
  /** The question stays after a failure; otherwise its sheet closes. */
  canRetry?: boolean;
}

/** Asks, and then deletes once, however often the button is pressed. */
export function DeleteOnce(props: DeleteOnceProps) {
  const { deletingWhat, question, onCancel, onSending, canRetry, ...change } = props;
  const [isSending, setSending] = useState(false);
  const once = useRef(new OnceOnly()).current;
  const confirm = () => {
    if (!once.take()) return;
    setSending(true);
    onSending?.();
    sendChange({
      ...change,
      method: POST_METHOD,
      onFailure: (...reason) => {
        if (canRetry) once.release();
        setSending(false);
        change.onFailure(...reason);
      },
    });
  };
  return (
    <View>
      <DeleteConfirmation
        deletingWhat={deletingWhat}
        question={question}
        onConfirmPress={confirm}
        onCancelPress={onCancel}
      />
      {isSending && <LoadingView />}
    </View>
  );
}
