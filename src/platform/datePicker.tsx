import DateTimePicker from '@react-native-community/datetimepicker';
import { useEffect, useRef, useState } from 'react';
import { Modal, Platform, Pressable, StyleSheet, Text, View } from 'react-native';

export interface DatePickerProps {
  visible: boolean;
  value: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  mode?: 'date' | 'time';
  isDarkMode?: boolean;
  onConfirm: (date: Date) => void;
  onCancel: () => void;
}

/** The phone's own date dialog. */
export function DatePicker(props: DatePickerProps) {
  if (!props.visible) return null;
  return Platform.OS === 'ios' ? <Sheet {...props} /> : <Dialog {...props} />;
}

function Dialog(props: DatePickerProps) {
  const latest = useRef(props);
  latest.current = props;
  // Other functions than before would put the open dialog back to the date that it opened on.
  const answers = useRef({
    onValueChange: (_event: unknown, date: Date) => latest.current.onConfirm(date),
    onDismiss: () => latest.current.onCancel(),
  }).current;
  return (
    <DateTimePicker
      value={props.value}
      mode={props.mode}
      minimumDate={props.minimumDate}
      maximumDate={props.maximumDate}
      {...answers}
    />
  );
}

/** iOS draws a wheel without buttons, so the choice is confirmed below it. */
function Sheet(props: DatePickerProps) {
  const { value, minimumDate, maximumDate, mode, isDarkMode, onConfirm, onCancel } = props;
  const [chosen, setChosen] = useState(value);
  useEffect(() => setChosen(value), [value]);
  return (
    <Modal transparent animationType="slide" onRequestClose={onCancel}>
      <Pressable
        style={styles.shade}
        onPress={onCancel}
        accessibilityRole="button"
        accessibilityLabel="Cancel"
      />
      <View style={isDarkMode ? styles.dark : styles.light}>
        <View style={styles.buttons}>
          <SheetButton label="Cancel" onPress={onCancel} />
          <SheetButton label="Done" onPress={() => onConfirm(chosen)} />
        </View>
        <DateTimePicker
          value={chosen}
          mode={mode}
          display="spinner"
          themeVariant={isDarkMode ? 'dark' : 'light'}
          minimumDate={minimumDate}
          maximumDate={maximumDate}
          onValueChange={(_event, date) => setChosen(date)}
        />
      </View>
    </Modal>
  );
}

function SheetButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} onPress={onPress}>
      <Text style={styles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  shade: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.4)' },
  light: { backgroundColor: '#ffffff', paddingBottom: 24 },
  dark: { backgroundColor: '#1c1c1e', paddingBottom: 24 },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', padding: 16 },
  label: { fontSize: 17, color: '#0a84ff' },
});
