import { StyleSheet, View } from 'react-native';
import { ToolbarStates } from '@/core/constants';
import { ListLoader, pageAfter } from '@/core/load';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { SnapFlatList, SortingPills, type SortOption } from '@/ui/widgets';
import { REPORTS_PER_PAGE, ReportsPage } from './ReportsPage';
import { ReportChart } from './reportChart';
import { getResearchReportsByType, type ReportCharts, type ResearchReport } from './reportServices';

const reportTypes: SortOption[] = [
  'New',
  'Buy',
  'Sell',
  'IPO',
  'Sector Updates',
  'Upside',
  'Upgrades',
  'Downgrades',
].map((name) => ({ name }));

const [{ name: NEWEST = '' }] = reportTypes;

/** What brokers write: the stocks that most write about, and all reports by type. */
export default class ResearchReportScreen extends ReportsPage<string, { charts: ReportCharts }> {
  protected override readonly infoLabel = 'Info Icon';

  protected readonly reports = new ListLoader<string, ResearchReport, { charts: ReportCharts }>({
    request: ({ question, next = 0, service }) =>
      service(
        getResearchReportsByType,
        [question.toLowerCase(), next, REPORTS_PER_PAGE],
        ({ reports, charts, pageNumber, isNextPage }) => ({
          rows: reports,
          // A further page need not bring them again.
          charts: next > 0 ? { ...this.reports.value?.charts, ...charts } : charts,
          next: isNextPage ? pageAfter(next, { own: pageNumber }) : undefined,
        }),
      ),
    host: () => this.host.current,
    onChange: () => this.forceUpdate(),
  });

  override componentDidMount() {
    this.reports.load(NEWEST);
  }

  protected getToolbar() {
    return {
      title: 'Research Reports',
      drawerMenu: true,
      toolbarState: ToolbarStates.WITH_SHORT_TITLE,
    };
  }

  protected openSearch = () => this.props.navigation.navigate?.('ReportSearch');

  /** If a type cannot be loaded, the reports on screen stay, under their own mark. */
  private choose = ({ name = '' }: SortOption) => {
    if (name !== this.reports.question) this.reports.turn(name);
  };

  protected override getListOptions() {
    const charts = Object.entries(this.reports.value?.charts ?? {});
    return {
      // Further pages come by a button only.
      pagesByScroll: 0,
      end: "That's all folks!",
      ListHeaderComponent: (
        <View>
          {charts.length > 0 && (
            <SnapFlatList
              label="ACTIVELY RESEARCHED STOCKS"
              labelStyle={styles().label}
              labelContainerStyle={styles().labelRow}
              containerStyle={styles().carousel}
              itemWidth={wp(88)}
              gapBetweenItems={wp(3)}
              screenEdgeGap={wp(3)}
              data={charts}
              keyExtractor={([title]) => title}
              renderItem={({ item: [title, rows] }) => <ReportChart title={title} rows={rows} />}
            />
          )}
          <SortingPills
            headerTitle="Filter Reports By:"
            hideOrderIndicator
            data={reportTypes}
            selectedSortingPill={this.reports.question}
            isAscendingOrder={false}
            handleSortingPillPress={this.choose}
          />
        </View>
      ),
    };
  }
}

const styles = themed(() =>
  StyleSheet.create({
    carousel: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto', marginTop: hp(2) },
    labelRow: { marginHorizontal: wp(3) },
    label: {
      ...typographyStyles.medium[12],
      color: newColors.GREYSCALE_80,
      letterSpacing: 0.83,
    },
  }),
);
