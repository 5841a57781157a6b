import { type Ref, useImperativeHandle, useReducer, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCountryConfigByCode } from '@/core/country';
import {
  applyChange,
  Loader,
  type LoadState,
  sendChange,
  useLoader,
  useLoadState,
} from '@/core/load';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, SelectedStock } from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { RetryLine } from '@/ui/widgets';
import { useLatest } from '../session';
import { stockIdOf } from '../stock';
import {
  ALERT_SECTIONS,
  type AlertMarks,
  type AlertOption,
  type AlertRow,
  type AlertSection,
  type AlertTap,
  marksAfterTap,
  marksOf,
  REPORT_SECTION,
} from './alertOptions';
import { HostSheet, type HostSheetHandle } from './HostSheet';
import { SetTargetPriceAlertCard } from './SetTargetPriceAlertCard';
import {
  getActiveStockAlerts,
  getPriceTargetAlerts,
  type PriceTargetAlert,
  type PriceTargetUpdate,
  priceTargetChange,
  stockAlertChange,
} from './stockAlertService';

export interface StockAlertsModalHandle {
  open(): void;
  closeDialog(): void;
}

interface StockAlertsModalProps {
  ref?: Ref<StockAlertsModalHandle>;
  stock?: SelectedStock;
  /** "MF" marks a fund page. */
  pageType?: string;
}

const NO_MARKS: AlertMarks = {};

/** Sets a stock's alerts: two target prices, and the fixed options, each saved with its tap. */
export function StockAlertsModal({ ref, stock = {}, pageType }: StockAlertsModalProps) {
  const countryConfig = useSelector(getCountryConfigValues);
  const frame = useRef<HostSheetHandle>(null);
  const latestStock = useLatest(stock);

  const stockId = stockIdOf(stock);

  const getCountry = () => getCountryConfigByCode(latestStock.current.country).code;

  const host = () => ({ showToast: (text: string) => frame.current?.showToast(text) });
  const options = useLoader(
    () =>
      new Loader<Id, AlertMarks>({
        request: ({ question, service }) =>
          service(getActiveStockAlerts, [getCountry(), question], marksOf),
        host,
        onChange: () => settle(),
      }),
  );
  const prices = useLoader(
    () =>
      new Loader<Id, PriceTargetAlert>({
        request: ({ question, session, answer, fail }) =>
          getPriceTargetAlerts(
            session.baseURL,
            session.appToken,
            session.userToken,
            getCountry(),
            question,
            (targets, failed) => (failed ? fail() : answer(targets)),
          ),
        host,
      }),
  );
  const optionState = useLoadState(options);
  const priceState = useLoadState(prices);

  useImperativeHandle(ref, () => ({
    open: () => {
      frame.current?.open();
      if (!stockId) return;
      options.load(stockId);
      prices.load(stockId);
    },
    closeDialog: () => frame.current?.close(),
  }));

  /**
   * In their order, and laid over what the server has told. The server's answers replace everything
   * else: an alert that was removed elsewhere must not stay, or a tap would remove another one.
   */
  const taps = useRef<AlertTap[]>([]);
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const tapsOf = (id: Id | undefined) => taps.current.filter((tap) => tap.stockId === id);
  const currentMarks = () =>
    tapsOf(options.question).reduce(marksAfterTap, options.value ?? NO_MARKS);

  /** An answered tap becomes part of what the server has, unless an earlier one is still open. */
  const settle = () => {
    const { running, question } = options.getState();
    const [first] = tapsOf(question);
    if (running || !first?.isDone) return;
    taps.current = taps.current.filter((tap) => tap !== first);
    options.patch((marks) => marksAfterTap(marks, first));
  };

  const setAlert = (row: AlertRow, option: AlertOption) => {
    if (!stockId) return;
    const tap: AlertTap = { stockId, row, option, isOn: !currentMarks()[option.key] };
    taps.current = [...taps.current, tap];
    redraw();
    frame.current?.showToast(tap.isOn ? 'Alert added' : 'Alert removed');

    sendChange({
      ...stockAlertChange(getCountry(), tap.isOn ? 'add' : 'delete', stockId, option),
      // Of these the server keeps one: a row's, where its options exclude each other.
      target: ['stock alert', stockId, option.alertType, option.alertPeriod].join(),
      subject: 'stockAlerts',
      explain: () => 'Please try again',
      onFailure: (_message, status) => {
        // It would say that the alert was added, beside the reason why it was not.
        frame.current?.showToast('');
        // Without an answer it may have been saved.
        if (status === undefined) options.renew();
      },
      onEnd: (isDone) => {
        tap.isDone = isDone;
        // For a stock that is no longer shown, the next load tells what the server has.
        const isShown = options.question === stockId;
        if (!isDone || !isShown) taps.current = taps.current.filter((other) => other !== tap);
        settle();
        redraw();
      },
    });
  };

  const savePriceTarget = (update: PriceTargetUpdate, onFailure: () => void) =>
    sendChange({
      ...priceTargetChange(getCountry(), update),
      target: ['target price', update.stockpk].join(),
      explain: (reason, status) => (status === undefined ? 'Please try again' : reason),
      onDone: ({ head }) => {
        // Another stock may be shown by now, whose targets are others.
        if (prices.question === update.stockpk) {
          applyChange(prices, (targets) => ({ ...targets, ...targetsAfter(update) }));
        }
        if (head.statusDescription) frame.current?.showToast(head.statusDescription, 1500);
      },
      onFailure: (_message, status) => {
        onFailure();
        // Without an answer it may have been saved.
        if (status === undefined) prices.renew();
      },
    });

  const isFund =
    pageType?.toLowerCase() === 'mf' ||
    String(stock.page_type ?? '').toLowerCase() === 'mutual funds';
  const sections = countryConfig?.STOCK_RESEARCH_REPORT_ALERT
    ? [...ALERT_SECTIONS, REPORT_SECTION]
    : ALERT_SECTIONS;

  return (
    <HostSheet
      ref={frame}
      isDraggable
      height="95%"
      title="Set Target Price Alerts"
      // No tap is taken before the alerts are known.
      isLoading={optionState.running !== undefined || priceState.running !== undefined}
      toastPosition="bottom"
    >
      <SetTargetPriceAlertCard
        key={stockId}
        stock={stock}
        targets={priceState.value}
        onSave={savePriceTarget}
        showToast={(text) => frame.current?.showToast(text)}
      />
      <Failure state={priceState} onRetry={prices.retry} />
      {isFund ? null : (
        <>
          <View style={styles().divider} />
          {optionState.value &&
            sections.map((section) => (
              <OptionSection
                key={section.title}
                section={section}
                marks={currentMarks()}
                onTap={setAlert}
              />
            ))}
          <Failure state={optionState} onRetry={options.retry} />
        </>
      )}
    </HostSheet>
  );
}

/** The target prices as the server has them after an update that it took: none that is switched off. */
function targetsAfter({ risesAbove, fallsBelow, action }: PriceTargetUpdate): PriceTargetAlert {
  const price = action ? 0 : Number(risesAbove ?? fallsBelow);
  return risesAbove === undefined
    ? { fallsBelowprice: price, belowPriceToggleActive: !action }
    : { risesAboveprice: price, abovePriceToggleActive: !action };
}

interface FailureProps {
  state: LoadState<Id, unknown>;
  onRetry: () => void;
}

/** What could not be loaded must not look as if it were switched off. */
function Failure({ state: { value, failure }, onRetry }: FailureProps) {
  if (value || !failure) return null;
  return <RetryLine message={failure.message} onRetry={onRetry} />;
}

interface OptionSectionProps {
  section: AlertSection;
  marks: AlertMarks;
  onTap: (row: AlertRow, option: AlertOption) => void;
}

function OptionSection({ section, marks, onTap }: OptionSectionProps) {
  return (
    <View style={styles().section}>
      <Text style={styles().sectionTitle}>{section.title}</Text>
      {section.rows.map((row, index) => (
        <View key={row.label ?? index} style={styles().row}>
          {row.label ? <Text style={styles().rowLabel}>{row.label}</Text> : null}
          <View style={styles().options}>
            {row.options.map((option) => (
              <OptionButton
                key={option.key}
                label={option.label}
                name={[section.title, row.label, option.label].filter(Boolean).join(' ')}
                isMarked={Boolean(marks[option.key])}
                onPress={() => onTap(row, option)}
              />
            ))}
          </View>
        </View>
      ))}
    </View>
  );
}

interface OptionButtonProps {
  label: string;
  /** Tells apart buttons of the same label. */
  name: string;
  isMarked: boolean;
  onPress: () => void;
}

function OptionButton({ label, name, isMarked, onPress }: OptionButtonProps) {
  return (
    <Tappable
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      aria-checked={isMarked}
      hitSlop={4}
      onPress={onPress}
      style={({ pressed }) => [
        styles().option,
        isMarked && styles().marked,
        pressed && styles().pressed,
      ]}
    >
      <Text style={[styles().optionText, isMarked && styles().markedText]}>{label}</Text>
    </Tappable>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    divider: {
      height: StyleSheet.hairlineWidth,
      marginTop: hp(2.4),
      backgroundColor: newColors.GREYSCALE_70,
    },
    section: { marginTop: hp(2.4) },
    sectionTitle: { ...typographyStyles.medium[15], color: newColors.GREYSCALE_100 },
    row: { flexDirection: 'row', alignItems: 'flex-start', marginTop: hp(1.2) },
    rowLabel: {
      ...typographyStyles.regular[13],
      width: wp(15) * getTextGrowth(),
      lineHeight: 40,
      color: newColors.GREYSCALE_80,
    },
    options: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: wp(2.4) },
    option: {
      minHeight: 40,
      minWidth: wp(18),
      justifyContent: 'center',
      alignItems: 'center',
      paddingHorizontal: wp(3.2),
      borderRadius: 20,
      borderWidth: 1,
      borderColor: newColors.GREYSCALE_70,
      backgroundColor: newColors.GREYSCALE_0,
    },
    marked: { borderColor: newColors.ACCENT_BLUE },
    pressed: { opacity: 0.7 },
    optionText: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_60 },
    markedText: { color: newColors.ACCENT_BLUE },
  }),
);
