import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { DatePickerProps } from './datePicker';
import { ModalLayer } from './modalLayer';

export type { DatePickerProps } from './datePicker';

const two = (value: number) => String(value).padStart(2, '0');

const toText = (date: Date | undefined, mode: 'date' | 'time') => {
  if (!date) return undefined;
  if (mode === 'time') return `${two(date.getHours())}:${two(date.getMinutes())}`;
  const year = String(date.getFullYear()).padStart(4, '0');
  return `${year}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
};

/** Keeps the half that the field does not show. */
const toDate = (text: string, before: Date, mode: 'date' | 'time') => {
  const [a, b, c = 0] = text.split(/[-:]/).map(Number);
  const date = new Date(before);
  if (mode === 'time') date.setHours(a, b);
  else date.setFullYear(a, b - 1, c);
  return date;
};

export function DatePicker(props: DatePickerProps) {
  return props.visible ? <Dialog {...props} /> : null;
}

function Dialog(props: DatePickerProps) {
  const { value, mode = 'date', minimumDate, maximumDate, isDarkMode } = props;
  const [text, setText] = useState(toText(value, mode) ?? '');
  const [min, max] = [toText(minimumDate, mode), toText(maximumDate, mode)];
  const isAllowed = text !== '' && (!min || text >= min) && (!max || text <= max);
  return (
    <ModalLayer onRequestClose={props.onCancel} isLeaving={false}>
      <View style={styles.shade}>
        <View style={isDarkMode ? styles.dark : styles.light}>
          <input
            type={mode}
            aria-label={mode === 'time' ? 'Time' : 'Date'}
            value={text}
            min={min}
            max={max}
            onChange={(event) => setText(event.target.value)}
            style={{ font: 'inherit', padding: 8, colorScheme: isDarkMode ? 'dark' : 'light' }}
          />
          <View style={styles.buttons}>
            <Pressable accessibilityRole="button" onPress={props.onCancel}>
              <Text style={styles.label}>Cancel</Text>
            </Pressable>
            <Pressable
              accessibilityRole="button"
              disabled={!isAllowed}
              onPress={() => props.onConfirm(toDate(text, value, mode))}
            >
              <Text style={[styles.label, !isAllowed && styles.disabled]}>OK</Text>
            </Pressable>
          </View>
        </View>
      </View>
    </ModalLayer>
  );
}

const box = { padding: 24, borderRadius: 12, gap: 24, minWidth: 260 } as const;

const styles = StyleSheet.create({
  shade: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
  light: { ...box, backgroundColor: '#ffffff' },
  dark: { ...box, backgroundColor: '#1c1c1e' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 32 },
  label: { fontSize: 16, color: '#0a84ff' },
  disabled: { opacity: 0.4 },
});
