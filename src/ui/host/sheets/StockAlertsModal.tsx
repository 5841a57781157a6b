import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { getCountryConfigByCode } from '@/core/country';
import { setActiveStockCountry } from '@/core/store/actions';
import { getTextGrowth, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, SelectedStock } from '@/core/types';
import { getCountryConfigValues } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { useSession } from '../session';
import { stockIdOf } from '../stock';
import {
  ALERT_SECTIONS,
  type AlertMarks,
  type AlertOption,
  type AlertRow,
  type AlertSection,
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
  type ReplyHead,
  setPriceTargetAlerts,
  setStockAlert,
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

/** What is known about the taps on a row while the server has not answered all of them. */
interface RowChanges {
  running: number;
  lastTap: number;
  isLastRefused?: boolean;
  /** The marks that the server has confirmed, to return to after a refusal. */
  settled: AlertMarks;
}

const NO_TARGETS: PriceTargetAlert = {};
const NO_MARKS: AlertMarks = {};

/** Sets a stock's alerts: two target prices, and the fixed options, each saved with its tap. */
export function StockAlertsModal({ ref, stock = {}, pageType }: StockAlertsModalProps) {
  const { baseURL, appToken, userState } = useSession();
  const countryConfig = useSelector(getCountryConfigValues);
  const dispatch = useDispatch();
  const frame = useRef<HostSheetHandle>(null);
  /** The stock that marks and target prices belong to. */
  const shownId = useRef<Id>(undefined);
  const [marks, setMarks] = useState(NO_MARKS);
  const [targets, setTargets] = useState(NO_TARGETS);
  const [isRefreshing, setRefreshing] = useState(false);
  const changes = useRef(new Map<AlertRow | AlertOption, RowChanges>());

  const stockId = stockIdOf(stock);
  const userToken = userState.token;

  /** The requests are routed by the country of the stock. */
  const followStockCountry = () => {
    const code = stock.country && getCountryConfigByCode(stock.country).code;
    if (code) dispatch(setActiveStockCountry(code));
  };

  const loadAlerts = (id: Id) => {
    followStockCountry();
    setRefreshing(true);
    // An answer for a stock that the sheet has left says nothing about the one it shows now.
    const ifShown = (apply: () => void) => {
      if (shownId.current === id) apply();
    };
    getActiveStockAlerts(baseURL, appToken, userToken, id, (alerts) =>
      ifShown(() => {
        setRefreshing(false);
        setMarks((held) => ({ ...held, ...marksOf(alerts) }));
      }),
    );
    getPriceTargetAlerts(baseURL, appToken, userToken, id, (answer) =>
      ifShown(() => setTargets(answer)),
    );
  };

  useImperativeHandle(ref, () => ({
    open: () => {
      frame.current?.open();
      if (stockId !== shownId.current) {
        shownId.current = stockId;
        changes.current = new Map();
        setMarks(NO_MARKS);
        setTargets(NO_TARGETS);
        setRefreshing(false);
      }
      if (!stockId) return;
      if (baseURL) loadAlerts(stockId);
      else frame.current?.showToastWhenOpen('Please try again');
    },
    closeDialog: () => frame.current?.close(),
  }));

  const setAlert = (row: AlertRow, option: AlertOption) => {
    if (!stockId) return;
    // Options that do not exclude each other are changes of their own.
    const changed = row.isExclusive ? row : option;
    const after = marksAfterTap(row, option, marks);
    const isAdded = Boolean(after[option.key]);
    const state = changes.current.get(changed) ?? { running: 0, lastTap: 0, settled: marks };
    changes.current.set(changed, state);
    if (state.running === 0) state.settled = marks;
    state.running += 1;
    state.lastTap += 1;
    const tap = state.lastTap;
    setMarks(after);
    frame.current?.showToast(isAdded ? 'Alert added' : 'Alert removed');

    const answer = (isDone: boolean) => {
      state.running -= 1;
      if (isDone) state.settled = after;
      else if (tap === state.lastTap) state.isLastRefused = true;
      if (shownId.current !== stockId) return;
      if (state.running === 0 && state.isLastRefused) {
        const options = row.isExclusive ? row.options : [option];
        const { settled } = state;
        setMarks((held) => ({
          ...held,
          ...Object.fromEntries(options.map(({ key }) => [key, settled[key]])),
        }));
      }
      if (!isDone) frame.current?.showToast('Please try again');
    };
    state.isLastRefused = false;
    if (!baseURL) {
      answer(false);
      return;
    }
    followStockCountry();
    setStockAlert(
      baseURL,
      appToken,
      userToken,
      isAdded ? 'add' : 'delete',
      stockId,
      option.alertType,
      option.alertPeriod,
      option.threshold,
      (_message, isDone) => answer(isDone),
    );
  };

  const setPriceTargetAlertsApi = (
    update: PriceTargetUpdate,
    onAnswer?: (head: ReplyHead) => void,
  ) => {
    const answer = (head: ReplyHead) => {
      if (head.statusDescription) frame.current?.showToast(head.statusDescription, 1500);
      else if (head.status === undefined) frame.current?.showToast('Please try again', 1500);
      onAnswer?.(head);
    };
    if (!baseURL) {
      answer({});
      return;
    }
    followStockCountry();
    setPriceTargetAlerts(baseURL, appToken, userToken, update, answer);
  };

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
      isLoading={isRefreshing}
      toastPosition="bottom"
    >
      <SetTargetPriceAlertCard
        stock={stock}
        targets={targets}
        onSuccess={setPriceTargetAlertsApi}
        showToast={(text) => frame.current?.showToast(text)}
      />
      {isFund ? null : (
        <>
          <View style={styles().divider} />
          {sections.map((section) => (
            <OptionSection key={section.title} section={section} marks={marks} onTap={setAlert} />
          ))}
        </>
      )}
    </HostSheet>
  );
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
