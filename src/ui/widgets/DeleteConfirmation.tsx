import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { PopUpbutton } from './WatchlistWidgets';

export interface DeleteConfirmationProps {
  deletingWhat: string;
  /** In place of the usual question. */
  question?: string;
  onConfirmPress?: () => void;
  onCancelPress?: () => void;
  confirmText?: string;
  cancelText?: string;
}

/** Nobody has read the question before: that touch is the second of two on what has led here. */
const UNREAD_MS = 400;

/** What a delete sheet asks. */
export function DeleteConfirmation(props: DeleteConfirmationProps) {
  const styles = themedStyles();
  const [isUnread, setUnread] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setUnread(false), UNREAD_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View>
      <Text style={styles.message}>
        {props.question ??
          `Are you sure about deleting this ${props.deletingWhat}? This action cannot be reversed.`}
      </Text>
      <View style={styles.buttons} pointerEvents={isUnread ? 'none' : 'auto'}>
        <PopUpbutton
          buttonName={props.confirmText || 'Yes, delete'}
          buttonMainView={styles.confirm}
          buttonNameText={styles.confirmText}
          onPress={props.onConfirmPress}
        />
        <PopUpbutton buttonName={props.cancelText || 'No, keep it'} onPress={props.onCancelPress} />
      </View>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    message: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    buttons: {
      flexDirection: 'row',
      // Large text leaves no room for both in one row.
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      gap: wp(3),
      marginVertical: wp(6),
    },
    confirm: { borderColor: newColors.GREYSCALE_80 },
    confirmText: { color: newColors.ACCENT_RED },
  }),
);
