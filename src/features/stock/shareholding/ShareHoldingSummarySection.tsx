import { createRef, PureComponent } from 'react';
import { StyleSheet, View } from 'react-native';
import { wp } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import { Figures, SortingPills } from '@/ui/widgets';
import { SectionHeading } from '../Section';
import type { ShareholdingSummaryRow } from '../stockMappers';
import {
  getOfferedQuarters,
  getQuarterLabel,
  isSelectedQuarter,
  type QuarterOption,
} from './quarters';
import { ShareHoldingSummary } from './ShareHoldingSummary';
import { SuperstarQuarterList } from './SuperstarQuarterList';

export interface ShareHoldingSummarySectionProps {
  summary: readonly ShareholdingSummaryRow[];
  /** Newest first: pairs of label and key, or texts where ownership goes by months. */
  dates: readonly QuarterOption[];
  /** The key of the period that is asked for or shown. */
  quarter?: string;
  /** The summary is that of another period, while this one is on its way. */
  isOfOther?: boolean;
  /** Gets the chosen item of `dates`; the owner then loads that period. */
  onQuarterChange: (option: QuarterOption) => void;
  showHistory?: (row: ShareholdingSummaryRow) => void;
  /** Hides the card alone, so that another period can be chosen. */
  hide?: boolean;
  countryConfig: CountryScreenConfig;
}

interface Pill {
  label: string;
  /** None on the pill that opens the list of all periods. */
  option?: QuarterOption;
  showDownArrow?: boolean;
}

const SHOW_MORE: Pill = { label: 'Show More', showDownArrow: true };

export const getSummaryTitle = ({ SHARE_HOLDING_FILTER_CATEGORY }: CountryScreenConfig): string =>
  `${SHARE_HOLDING_FILTER_CATEGORY || 'Shareholding'} Summary`;

/** Who holds a stock in a period of the user's choice. */
export class ShareHoldingSummarySection extends PureComponent<ShareHoldingSummarySectionProps> {
  private readonly quarterList = createRef<SuperstarQuarterList>();

  /** Where ownership goes by months the newest one needs no choice. */
  private getSelected(): QuarterOption | undefined {
    const { dates, quarter } = this.props;
    return (
      dates.find((option) => isSelectedQuarter(option, quarter)) ??
      dates.find((month) => typeof month === 'string')
    );
  }

  private setQuarterString = (option: QuarterOption) => {
    const selected = this.getSelected();
    if (!selected || !isSelectedQuarter(option, selected)) this.props.onQuarterChange(option);
  };

  private setQuarterStringV2 = ({ option }: Pill) => {
    if (option) this.setQuarterString(option);
    else this.quarterList.current?.open(this.getSelected());
  };

  override render() {
    const {
      summary,
      dates,
      quarter,
      showHistory,
      hide,
      countryConfig,
      isOfOther = false,
    } = this.props;
    const selected = this.getSelected();
    const pills: Pill[] = getOfferedQuarters(dates, quarter).map((option) => ({
      label: getQuarterLabel(option),
      option,
    }));
    return (
      <View style={{ marginHorizontal: wp(3) }}>
        <SectionHeading title={getSummaryTitle(countryConfig)} />
        {pills.length > 0 && (
          <View style={styles.pills}>
            <SortingPills
              data={[...pills, SHOW_MORE]}
              selectedSortingPill={selected && getQuarterLabel(selected)}
              activePillkey="label"
              renderName={({ label }) => label}
              handleSortingPillPress={this.setQuarterStringV2}
              isAscendingOrder={false}
              hideOrderIndicator
              noSortOnPillPress
            />
          </View>
        )}
        {!hide && (
          <Figures areOfOther={isOfOther}>
            <ShareHoldingSummary data={summary} onHistoryIconPress={showHistory} />
          </Figures>
        )}
        <SuperstarQuarterList
          ref={this.quarterList}
          data={dates}
          onPress={this.setQuarterString}
          countryConfig={countryConfig}
        />
      </View>
    );
  }
}

const styles = StyleSheet.create({ pills: { marginHorizontal: -wp(3) } });
