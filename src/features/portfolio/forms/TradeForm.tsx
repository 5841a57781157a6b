import { useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, View } from 'react-native';
import { OnceOnly } from '@/core/load';
import { colors, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { trades, useIsTrading } from '@/core/trades';
import { fontScale } from '@/platform/screen';
import { MissingPortfolios } from '@/ui/host/sheets/MissingPortfolios';
import { DropList, DropListRow, PickerField, roomForList } from '@/ui/host/sheets/pickers';
import { LoadingView, WrappedDateTimePickerModal } from '@/ui/widgets';
import { InputField, SubmitButton } from './fields';
import {
  complain,
  dateText,
  enter,
  errorLine,
  isComplete,
  labelOf,
  messageOn,
  type PortfolioChoice,
  type TradeEntries,
  type TradeField,
  type TradeFormRules,
  type TradeValues,
  toSubmit,
} from './tradeForms';

interface TradeFormProps {
  form: TradeFormRules;
  initial?: Partial<TradeValues>;
  /** Picked on a sheet of its own. */
  stock?: { name: string; placeholder: string; onPress: () => void };
  /** Without any the portfolio is not to be chosen. */
  portfolios?: readonly PortfolioChoice[];
  onCreatePortfolio?: () => void;
  /** Said where nothing is known of what can be sold. */
  noneAvailable?: string;
  submitText: string;
  /** Called once, and again only after `again`, which leaves the entries as they are. */
  onSubmit: (values: TradeValues, again: () => void) => void;
  onCancel?: () => void;
}

const EMPTY: TradeValues = { stock: '', quantity: '', buyPrice: '', sellPrice: '' };

/** Records or corrects a purchase or a sale. What the fields are and ask for is told by `form`. */
export function TradeForm(props: TradeFormProps) {
  const { form, stock, portfolios, submitText } = props;
  const [held, setEntries] = useState<TradeEntries>(() => ({
    values: { ...EMPTY, ...props.initial },
    messages: {},
    latest: '',
  }));
  const [focused, setFocused] = useState<TradeField>();
  const [listTop, setListTop] = useState(0);
  const once = useRef(new OnceOnly()).current;
  const isTrading = useIsTrading();

  const entries = stock ? { ...held, values: { ...held.values, stock: stock.name } } : held;
  const { values } = entries;
  const isListOpen = focused === 'portfolio';
  const openDate = focused === 'buyDate' || focused === 'sellDate' ? focused : undefined;

  const change = <Field extends TradeField>(field: Field, value: TradeValues[Field]) =>
    setEntries((before) => enter(form, before, field, value));

  const toggle = (field: TradeField) => {
    Keyboard.dismiss();
    setFocused((before) => (before === field ? undefined : field));
  };

  const submit = () => {
    const complaint = complain(form, entries);
    if (complaint) {
      setEntries(complaint);
      return;
    }
    if (trades.isRunning() || !once.take()) return;
    setFocused(undefined);
    props.onSubmit(toSubmit(form, values), once.release);
  };

  const drawField = (field: TradeField) => {
    const label = labelOf(form, field);
    const hasFault = messageOn(form, entries, field) !== '';
    const picker = { label, hasFault, isOpen: focused === field, style: styles().field };
    switch (field) {
      case 'stock':
        return (
          <PickerField
            key={field}
            {...picker}
            value={stock?.name || stock?.placeholder}
            onPress={() => {
              setFocused(field);
              stock?.onPress();
            }}
          />
        );
      case 'portfolio':
        return (
          <PickerField
            key={field}
            {...picker}
            value={values.portfolio?.[1] ?? 'Select a Portfolio'}
            picture={portfolios && icons.chevronDown}
            turnsWhenOpen
            isDisabled={!portfolios}
            onPress={() => toggle(field)}
          />
        );
      case 'buyDate':
      case 'sellDate':
        return (
          <PickerField
            key={field}
            {...picker}
            value={dateText(form, values[field])}
            picture={icons.datePicker}
            onPress={() => toggle(field)}
          />
        );
      default:
        return (
          <InputField
            key={field}
            tagName={label}
            mark={form.asTyped ? '*' : ' *'}
            maxLength={form.asTyped ? undefined : 20}
            placeholder={
              form.hasLimit && field === 'quantity'
                ? `Available : ${values.portfolio?.[2] ?? props.noneAvailable ?? ''}`
                : undefined
            }
            value={values[field]}
            textStyle={styles().figureText}
            inputContainer={[
              styles().field,
              styles().figure,
              focused === field && styles().focused,
              hasFault && styles().faulty,
            ]}
            onFocus={() => setFocused(field)}
            onBlur={() => setFocused((before) => (before === field ? undefined : before))}
            onChangeText={(text) => change(field, text)}
          />
        );
    }
  };

  const error = errorLine(form, entries);
  const isReady = form.isCorrection || isComplete(form, values);
  return (
    <View>
      <View style={isListOpen && { minHeight: roomForList(listTop) }}>
        {form.lines.map((line) => (
          <View
            key={line[0]}
            style={styles().line}
            onLayout={({ nativeEvent: { layout } }) => {
              if (line[0] === 'portfolio') setListTop(layout.y + layout.height);
            }}
          >
            {line.map(drawField)}
            {form.lines[0].length > line.length && <View style={styles().field} />}
          </View>
        ))}
        {error !== '' && (
          <Text style={styles().error} accessibilityRole="alert">
            {`* ${error}`}
          </Text>
        )}
        <View style={styles().line}>
          {props.onCancel && (
            <SubmitButton
              buttonName="CANCEL"
              btnBackground={[styles().button, styles().cancel]}
              btnTxt={styles().cancelText}
              underlayColor={newColors.ACCENT_BLUE_20}
              onPress={props.onCancel}
            />
          )}
          <SubmitButton
            buttonName={submitText}
            btnBackground={[styles().button, !isReady && styles().resting]}
            underlayColor={isReady ? undefined : newColors.GREYSCALE_60}
            onPress={submit}
          />
        </View>
        {isListOpen && (
          <DropList top={listTop}>
            {props.onCreatePortfolio && (
              <>
                <DropListRow
                  isAction
                  label="Create new portfolio"
                  onPress={() => {
                    change('portfolio', undefined);
                    props.onCreatePortfolio?.();
                  }}
                />
                <MissingPortfolios />
              </>
            )}
            {portfolios?.map((choice) => (
              <DropListRow
                key={choice[0]}
                label={choice[1]}
                onPress={() => {
                  change('portfolio', choice);
                  setFocused(undefined);
                }}
              />
            ))}
          </DropList>
        )}
      </View>
      <WrappedDateTimePickerModal
        isVisible={openDate !== undefined}
        date={openDate && values[openDate]}
        onConfirm={(date) => {
          setFocused(undefined);
          if (openDate) change(openDate, date);
        }}
        onCancel={() => setFocused(undefined)}
      />
      {isTrading && <LoadingView />}
    </View>
  );
}

/** Room for a whole date with its picture, at any text size. */
const dateWidth = (): number =>
  Number(typographyStyles.medium[15].fontSize) * fontScale() * 5.6 + wp(4.8);

const styles = themed(() =>
  StyleSheet.create({
    line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: wp(6) },
    // Where large text leaves no room for two of them, one stands below the other.
    field: { flex: 1, minWidth: dateWidth() },
    button: { flex: 1 },
    // In line with the fields beside it.
    figure: { marginTop: hp(2.4) },
    figureText: { ...typographyStyles.medium[15], minHeight: 43 },
    focused: { borderBottomColor: colors.primary_color },
    faulty: { borderBottomColor: newColors.ACCENT_RED },
    error: { ...typographyStyles.regular[12], color: newColors.ACCENT_RED, marginTop: wp(3) },
    resting: { backgroundColor: newColors.GREYSCALE_80 },
    cancel: {
      borderWidth: 1,
      borderColor: newColors.ACCENT_BLUE,
      backgroundColor: 'transparent',
    },
    cancelText: { color: newColors.ACCENT_BLUE },
  }),
);
