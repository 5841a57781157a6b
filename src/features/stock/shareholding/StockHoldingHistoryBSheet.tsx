import { PureComponent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { APIDataFormatter, capitalizeWords } from '@/core/format';
import { Loader } from '@/core/load';
import {
  getSuperstarStockHolding,
  getSuperstarStockHoldingGlobal,
} from '@/core/services/superstar';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, SelectedStock, ServerRecord } from '@/core/types';
import {
  BottomSheet,
  LoadFrame,
  SheetFrame,
  type SheetHandle,
  SVFlatList,
  SVRBSheet,
} from '@/ui/widgets';
import { getStockShareHoldingHistory } from '../stockService';
import { NoHistory } from './StockHoldingHistoryBSheetV2';

export interface StockHoldingHistoryBSheetProps {
  /** Whose history: that of a holding of the stock, or that of an investor. */
  type: 'stock' | 'superstar';
  stock?: SelectedStock;
  superstarId?: Id;
  /** Outside India the holder's own id. */
  holdingId?: Id;
  /** "global" asks the web server of another country than India. */
  country?: string;
  /** Takes the place of the API's base URL. */
  url?: string;
  /** The holder's category, outside India. */
  catName?: string;
  /** Where the stock is listed: the page of another one may lie below. */
  stockCountry?: string;
}

interface Period {
  title?: string;
  entries: ServerRecord[];
}

/** The rows of each quarter together, in the order in which the quarters first appear. */
export function groupByQuarter(rows: readonly ServerRecord[]): Period[] {
  const quarters = new Map<unknown, Period>();
  for (const row of rows) {
    const period = quarters.get(row.Quarter);
    if (period) period.entries.push(row);
    else quarters.set(row.Quarter, { title: row['Month Year'] as string, entries: [row] });
  }
  return [...quarters.values()];
}

/** Loads and lists a holder's share of a stock, period by period. */
export class StockHoldingHistoryBSheet extends PureComponent<StockHoldingHistoryBSheetProps> {
  private sheet: SheetHandle = new SVRBSheet();

  private readonly history = new Loader<StockHoldingHistoryBSheetProps, Period[]>({
    request: ({ question, session, signal, handler, answer, fail }) => {
      const {
        type,
        stock,
        superstarId = '',
        holdingId = '',
        country,
        url,
        catName = '',
      } = question;
      const caller = { ...session, baseURL: url || session.baseURL, signal, handler };
      const stockId = stock?.stock_id ?? '';
      const answerGrouped = (rows: unknown) =>
        answer(Array.isArray(rows) ? groupByQuarter(rows) : []);
      if (type === 'stock') {
        getStockShareHoldingHistory.ask(caller, [holdingId], answerGrouped, fail);
      } else if (country !== 'global') {
        getSuperstarStockHolding.ask(caller, [superstarId, stockId], answerGrouped, fail);
      } else {
        const args: [Id, Id, string] = [holdingId, stockId, catName];
        const answerAll = (reply: { holdings?: unknown } | never[]) => {
          const holdings = 'holdings' in reply ? reply.holdings : undefined;
          const rows: ServerRecord[] = Array.isArray(holdings) ? holdings : [];
          answer(rows.map((row) => ({ title: row.holding_date as string, entries: [row] })));
        };
        getSuperstarStockHoldingGlobal.ask(caller, args, answerAll, fail);
      }
    },
    host: () => ({ stockCountry: this.props.stockCountry }),
    onChange: () => this.forceUpdate(),
  });

  override componentWillUnmount() {
    this.history.drop();
  }

  private setSheet = (sheet: SheetHandle | null) => {
    this.sheet = sheet ?? new SVRBSheet();
  };

  /** The owner sets the holder and the stock first. */
  openDialog = () => {
    this.history.clear();
    this.history.load(this.props);
    this.sheet.open();
  };

  closeDialog = () => this.sheet.close();

  override render() {
    const { stock } = this.props;
    const state = this.history.getState();
    const styles = themedStyles();
    return (
      <BottomSheet ref={this.setSheet} height="95%" onClose={this.history.drop}>
        <SheetFrame
          title={`Historical shareholding details for ${stock?.NSEcode || stock?.BSEcode || ''}`}
          titleLines={3}
          onClose={this.closeDialog}
        >
          <LoadFrame
            state={state}
            onRetry={this.history.retry}
            isEmpty={state.value?.length === 0}
            empty={<NoHistory />}
          >
            <SVFlatList
              data={state.value}
              showsVerticalScrollIndicator={false}
              ItemSeparatorComponent={Separator}
              renderItem={({ item: { title, entries } }) => (
                <View style={styles.period}>
                  <Text style={styles.title}>{title}</Text>
                  {entries.map((entry, index) => (
                    <HistoryEntry key={index} entry={entry} isFirst={index === 0} />
                  ))}
                </View>
              )}
            />
          </LoadFrame>
        </SheetFrame>
      </BottomSheet>
    );
  }
}

const Separator = () => <View style={themedStyles().separator} />;

/** A share that is missing or 0 is one that nobody knows. */
const shareText = (value: unknown): string => {
  const share = Number(value);
  return share ? share.toFixed(2) : ' - ';
};

const received = (value: unknown): string => String(value ?? ' - ');

function HistoryEntry({ entry, isFirst }: { entry: ServerRecord; isFirst: boolean }) {
  const styles = themedStyles();
  const name = APIDataFormatter("Holder's name", entry["Holder's name"] || entry.name);
  const shares = entry['Total no. shares held'] ?? entry.qty;
  // These have no names of their own: the server's order tells what they are.
  const [pledgedPercent, pledged, lockedPercent, locked] = Object.values(entry).slice(4);
  return (
    <View style={[styles.entry, !isFirst && styles.nextEntry]}>
      <View style={[styles.line, styles.holding]}>
        <Text style={styles.name}>{capitalizeWords(String(name))}</Text>
        <Text style={styles.percent}>
          {`${shareText(entry['Percent Holding'] || entry.percent_holding)}% `}
          <Text style={styles.shares}>
            {` (${APIDataFormatter('Total no. shares held', shares)})`}
          </Text>
        </Text>
      </View>
      {Object.keys(entry).length > 5 && (
        <View style={styles.line}>
          <Encumbered label="Pledged" percent={pledgedPercent} shares={pledged} />
          <Encumbered label="Locked" percent={lockedPercent} shares={locked} />
        </View>
      )}
    </View>
  );
}

interface EncumberedProps {
  label: string;
  percent: unknown;
  shares: unknown;
}

function Encumbered({ label, percent, shares }: EncumberedProps) {
  const styles = themedStyles();
  return (
    <View style={styles.encumbered}>
      <Text style={styles.encumberedValue}>{`${received(percent)}% (${received(shares)})`}</Text>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

const themedStyles = themed(() =>
  StyleSheet.create({
    separator: { height: 1, backgroundColor: newColors.GREYSCALE_10 },
    period: { paddingHorizontal: wp(4.27), paddingVertical: hp(1.48) },
    title: { ...typographyStyles.medium[12], color: newColors.GREYSCALE_80 },
    entry: { paddingVertical: hp(1) },
    nextEntry: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: newColors.GREYSCALE_70 },
    line: { flexDirection: 'row', alignItems: 'center' },
    // Together in a line as long as there is room for both.
    holding: { flexWrap: 'wrap', justifyContent: 'space-between', columnGap: wp(3.2) },
    name: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    percent: { ...typographyStyles.semiBold[14], color: newColors.GREYSCALE_100 },
    shares: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    encumbered: { flex: 1, marginTop: hp(1) },
    encumberedValue: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_100 },
    label: { ...typographyStyles.regular[10], color: newColors.GREYSCALE_80 },
  }),
);
