import { useRef, useState } from 'react';
import { View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { type Change, isChanging, OnceOnly, sendChange, useIsChanging } from '@/core/load';
import { trades, useIsTrading } from '@/core/trades';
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
  /** It changes the holdings: not sent while another trade is, nor from a sheet opened anew. */
  isTrade?: boolean;
}

/** Asks, and then deletes once, however often the button is pressed. */
export function DeleteOnce(props: DeleteOnceProps) {
  const { deletingWhat, question, onCancel, onSending, canRetry, isTrade, ...change } = props;
  const [isSending, setSending] = useState(false);
  const isTrading = useIsTrading() && isTrade;
  // A sheet that was opened anew must not ask for it again.
  const target = change.target ?? change.path;
  const isUnderWay = useIsChanging(target);
  const once = useRef(new OnceOnly()).current;
  const confirm = () => {
    if ((isTrade && trades.isRunning()) || isChanging(target) || !once.take()) return;
    setSending(true);
    onSending?.();
    const send = isTrade ? trades.send : sendChange;
    send({
      ...change,
      method: POST_METHOD,
      onFailure: (...reason) => {
        if (canRetry) once.release();
        setSending(false);
        change.onFailure?.(...reason);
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
      {(isSending || isUnderWay || isTrading) && <LoadingView />}
    </View>
  );
}
