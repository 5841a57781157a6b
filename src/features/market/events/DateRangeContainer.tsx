/*
 * Lets the user choose a period, by a preset or by picked days, and reports it through
 * `getAllTheEvents`. `range` is what the fields show and `listed` what was last reported; they
 * part when a custom range is begun but no day is confirmed, and a cancelled picker goes back to
 * `listed`. Each new `answer` moves the days of a preset on to the present date. Nothing is
 * reported on mount, so the owner has to start with the same period as WEEK.
 */
import { useEffect, useRef, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { getFormattedDate, getFormattedDateMmDdYyyy } from '@/core/format';
import { icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Picture } from '@/core/types';
import { WrappedDateTimePickerModal } from '@/ui/widgets';

/**
 * Returns a function, so that the day is worked out at each call and not once when the module
 * loads. `setDate` carries over the end of a month: seven days from 30 January asks for day 37,
 * which is 6 February.
 */
const inDays = (days: number) => (): Date => {
  const date = new Date();
  date.setDate(date.getDate() + days);
  return date;
};

/**
 * From 29 February this lands on 1 March, as the next year lacks that day.
 */
const inOneYear = (): Date => {
  const date = new Date();
  date.setFullYear(date.getFullYear() + 1);
  return date;
};

interface DateRangeOption {
  name: string;
  /**
   * Reported to the owner, which sends a preset's key to the server as the name of the period.
   */
  key: string;
  start: () => Date;
  /** Without it the range has no end. */
  end?: () => Date;
}

const today = inDays(0);
const yesterday = inDays(-1);
/**
 * Has no end, so a custom range stays open until a last day is picked. It is recognised by
 * identity; a copy with the same key would pass for a preset.
 */
const CUSTOM: DateRangeOption = { name: 'Custom', key: 'custom', start: today };
const WEEK: DateRangeOption = { name: '7 Days', key: 'this-week', start: today, end: inDays(7) };
/**
 * In the order in which they are offered. CUSTOM and WEEK are the very objects from above, because
 * the chosen option is found with `===`.
 */
const OPTIONS: readonly DateRangeOption[] = [
  CUSTOM,
  { name: 'Today', key: 'today', start: today, end: today },
  { name: 'Yesterday', key: 'yesterday', start: yesterday, end: yesterday },
  WEEK,
  { name: '30 days', key: 'next-month', start: today, end: inDays(30) },
  { name: '1 Year', key: 'this-year', start: today, end: inOneYear },
];

interface Range {
  option: DateRangeOption;
  start: Date;
  /**
   * Missing for an open range, which the field shows as "Eternal".
   */
  end?: Date;
}

const rangeOf = (option: DateRangeOption): Range => ({
  option,
  start: option.start(),
  end: option.end?.(),
});

/** The same period as of now. Days that the user has picked himself stay. */
const asOfNow = (range: Range): Range => (range.option === CUSTOM ? range : rangeOf(range.option));

/** "Jan 05, 2024" */
const shown = (date: Date): string =>
  getFormattedDateMmDdYyyy(getFormattedDate(date)?.split('-').reverse().join('-'));

interface DateRangeContainerProps {
  /** Hears of a preset range by its key, of a custom one by its days as well; an open end is empty. */
  getAllTheEvents: (key: string, startDate?: string, endDate?: string) => void;
  /** What the list shows: the server counts a period from the day on which it answers. */
  answer: unknown;
}

/** The period of the calendar: a usual one, or two days of the user's choice. */
export function DateRangeContainer({ getAllTheEvents, answer }: DateRangeContainerProps) {
  // Given as a function, so the dates are worked out only on mount.
  const [range, setRange] = useState(() => rangeOf(WEEK));
  const [isOpen, setIsOpen] = useState(false);
  // The day that the picker is open for; undefined means that it is closed.
  const [picking, setPicking] = useState<'start' | 'end'>();
  const { option, start, end } = range;
  /** What the list shows. A custom range begins before its days are chosen. */
  const listed = useRef(range);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each answer
  useEffect(() => {
    // Renewed apart from `range`, because the two can differ: with a custom range begun but not
    // confirmed, a cancel must still bring back a preset with present days.
    listed.current = asOfNow(listed.current);
    // React passes the latest range to the function. A custom one comes back as the same object
    // and stays as it is.
    setRange(asOfNow);
  }, [answer]);

  const choose = (chosen: DateRangeOption) => {
    const next = rangeOf(chosen);
    setRange(next);
    setIsOpen(false);
    // A custom range has no confirmed day yet, so nothing is reported and `listed` keeps the
    // period to return to. `take` does both once a day is confirmed.
    if (chosen === CUSTOM) return;
    listed.current = next;
    getAllTheEvents(chosen.key);
  };
  const pick = (which: 'start' | 'end') => {
    // A press on a day of a preset first turns it into a custom range from today without an end.
    // With "30 days" chosen, a press on the last day therefore opens the picker at today. In a
    // range that is already custom the other day is kept.
    if (option !== CUSTOM) choose(CUSTOM);
    setPicking(which);
  };
  const take = (date: Date) => {
    // A new last day keeps the first one. A new first day drops the last, which might now lie
    // before it: after 5 to 10 January, choosing the 20th leaves the range open.
    const next: Range =
      picking === 'end' ? { ...range, end: date } : { option: CUSTOM, start: date };
    setPicking(undefined);
    setRange(next);
    listed.current = next;
    // Reads `next`, since `range` holds the old days until the next draw. An open end is sent as
    // empty text.
    getAllTheEvents(CUSTOM.key, getFormattedDate(next.start), getFormattedDate(next.end) ?? '');
  };

  // Goes back to the period last reported. If "7 Days" was shown before a press on the first day,
  // the fields read "7 Days" again, and no request is made.
  const cancel = () => {
    setPicking(undefined);
    setRange(listed.current);
  };

  // For the last day the picker opens at the present end, or at the first day if there is none,
  // and refuses anything before the first day. The first day has no such bound.
  return (
    <View style={styles().area}>
      <View style={styles().fields}>
        <Field
          text={option.name}
          hint="Opens the choice of periods"
          icon={icons.chevronDown}
          isExpanded={isOpen}
          onPress={() => setIsOpen(!isOpen)}
        />
        <Field
          text={shown(start)}
          hint="Chooses the first day"
          icon={icons.datePicker}
          onPress={() => pick('start')}
        />
        <Field
          text={end ? shown(end) : 'Eternal'}
          hint="Chooses the last day"
          icon={icons.datePicker}
          onPress={() => pick('end')}
        />
      </View>
      {isOpen && (
        <View style={styles().options}>
          {OPTIONS.map((one) => (
            <Pressable
              key={one.key}
              style={({ pressed }) => [
                styles().option,
                one === option && styles().chosen,
                pressed && styles().pressed,
              ]}
              accessibilityRole="radio"
              accessibilityLabel={one.name}
              aria-checked={one === option}
              onPress={() => choose(one)}
            >
              <Text style={[styles().optionText, one === option && styles().chosenText]}>
                {one.name}
              </Text>
            </Pressable>
          ))}
        </View>
      )}
      <WrappedDateTimePickerModal
        isVisible={picking !== undefined}
        date={picking === 'end' ? (end ?? start) : start}
        minimumDate={picking === 'end' ? start : undefined}
        onConfirm={take}
        onCancel={cancel}
      />
    </View>
  );
}

interface FieldProps {
  text: string;
  hint: string;
  icon: Picture;
  /**
   * Given only by the field that opens the options; for the others `aria-expanded` stays
   * undefined, so they aren't announced as something that unfolds.
   */
  isExpanded?: boolean;
  onPress: () => void;
}

const Field = ({ text, hint, icon, isExpanded, onPress }: FieldProps) => (
  <Pressable
    style={({ pressed }) => [styles().field, pressed && styles().pressed]}
    accessibilityRole="button"
    accessibilityLabel={text}
    accessibilityHint={hint}
    aria-expanded={isExpanded}
    onPress={onPress}
  >
    <Text style={styles().text}>{text}</Text>
    <Image source={icon} style={styles().icon} />
  </Pressable>
);

/**
 * The options hang from the lower edge of the area by `top: '100%'` and are positioned absolutely,
 * so opening them doesn't push the list down.
 */
const styles = themed(() =>
  StyleSheet.create({
    /** The options lie over the list below. */
    area: { zIndex: 1, backgroundColor: newColors.GREYSCALE_0 },
    fields: {
      flexDirection: 'row',
      gap: wp(3.2),
      paddingHorizontal: wp(3),
      paddingBottom: wp(2.13),
    },
    field: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      minHeight: 44,
      borderBottomWidth: 1,
      borderBottomColor: newColors.ACCENT_BLUE,
    },
    pressed: { opacity: 0.6 },
    text: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_100, flexShrink: 1 },
    icon: {
      width: wp(4.27),
      height: wp(4.27),
      marginLeft: wp(1.07),
      resizeMode: 'contain',
      tintColor: newColors.ACCENT_BLUE,
    },
    options: {
      position: 'absolute',
      top: '100%',
      left: wp(3),
      right: wp(3),
      paddingVertical: 4,
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
      boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.25)',
    },
    option: { minHeight: 44, justifyContent: 'center', paddingHorizontal: wp(4.27) },
    chosen: { backgroundColor: newColors.ACCENT_BLUE_0 },
    optionText: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100 },
    chosenText: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  }),
);
