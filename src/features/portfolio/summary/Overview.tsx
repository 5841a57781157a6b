/*
 * Builds the first page of the summary: a carousel for all holdings, then one for each kind the
 * user has, then suggestions for the kinds that are still empty. `getSections` turns the server's
 * answer into sections, and `SummaryPage` gets that function along with the loader. The tab
 * table's names tie it together, as they pick the figures, the actions and whether a section is
 * hidden. Whether a suggestion may appear is read from the store's preferences.
 */
import { useDispatch } from 'react-redux';
import { filterTabs } from '@/core/mapping';
import {
  showPortfolioAddMFSuggestion,
  showPortfolioAddStocksSuggestion,
} from '@/core/store/actions';
import { portfolioSummaryTabComponents, type SummaryPill } from '@/core/tabTables';
import { useStoreValue } from '@/ui/widgets';
import type { NavAnalysisData, PortfolioSummaryFigures } from './analyser';
import { CardCarousel } from './Carousel';
import { FiguresCard } from './FiguresCard';
import { NavCard } from './NavCard';
import type { AnalysisProps } from './StockAnalysis';
import { MFEmptyView, StocksEmptyView } from './Suggestion';
import { type Section, SummaryPage } from './SummaryPage';

/**
 * Both the text on a button and the name handed to `changeTab`, so rewording one of these also
 * changes which tab is asked for.
 */
export const STOCK_ANALYSIS = 'Stock Analysis' as const;
export const MF_ANALYSIS = 'MF Analysis' as const;

interface Part {
  summaryData?: PortfolioSummaryFigures;
}

export interface OverviewBody {
  navData?: NavAnalysisData;
  consolidated?: Part;
  stockAnalysis?: Part;
  mfAnalysis?: Part;
}

/** Nothing was ever put into holdings of the kind. */
export function isEmptyPart(part: Part | undefined): boolean {
  const figures = part?.summaryData ?? {};
  // No figures at all, or an investment of 0 or '0', counts as empty. Where other figures exist
  // but the investment is missing or null, NaN makes the comparison fail and the part is kept;
  // `Number(null)` alone would have been 0.
  return Object.keys(figures).length === 0 || Number(figures.totalInvestment ?? Number.NaN) === 0;
}

interface OverviewProps extends AnalysisProps<OverviewBody> {
  changeTab: (pill: SummaryPill) => void;
}

/**
 * Constants rather than a new `{}` in each render: `NavCard` compares its data by identity and
 * would otherwise drop the chosen range.
 */
const NO_FIGURES: PortfolioSummaryFigures = {};
const NO_NAV: NavAnalysisData = {};

/** All holdings together, then the stocks and the funds by themselves. */
export function Overview(props: OverviewProps) {
  const { countryConfig, gotoHoldings, changeTab, addHolding } = props;
  const { BENCHMARK_INDEX } = countryConfig;
  const hasFunds = Boolean(countryConfig.MF_ANALYSIS);
  const dispatch = useDispatch();
  // A preference that was never set counts as yes, so only a stored false stops the suggestion.
  const suggestsStocks = useStoreValue(
    ({ app }) => app.preferences.showPortfolioAddStocksSuggestion ?? true,
  );
  const suggestsFunds = useStoreValue(
    ({ app }) => app.preferences.showPortfolioAddMFSuggestion ?? true,
  );

  const toStocks = {
    leftActionBtnText: 'All Stock Holdings',
    handleLeftAction: () => gotoHoldings('STOCKS'),
  };
  const gotoFunds = () => gotoHoldings('MUTUAL FUNDS');
  // These are spread onto `FiguresCard`, which passes them to its foot. Spreading false adds
  // nothing, so where the country has no fund analysis the consolidated card has no right action.
  const actions = {
    CONSOLIDATED: {
      ...toStocks,
      ...(hasFunds && { rightActionBtnText: 'All MF Holdings', handleRightAction: gotoFunds }),
    },
    STOCKS: {
      ...toStocks,
      rightActionBtnText: STOCK_ANALYSIS,
      handleRightAction: () => changeTab(STOCK_ANALYSIS),
    },
    'MUTUAL FUNDS': {
      leftActionBtnText: 'All MF Holdings',
      handleLeftAction: gotoFunds,
      rightActionBtnText: MF_ANALYSIS,
      handleRightAction: () => changeTab(MF_ANALYSIS),
    },
  };

  const getSections = (body: OverviewBody): Section[] => {
    const parts = {
      CONSOLIDATED: body.consolidated,
      STOCKS: body.stockAnalysis,
      'MUTUAL FUNDS': body.mfAnalysis,
    };
    const isWithoutStocks = isEmptyPart(body.stockAnalysis);
    const isWithoutFunds = isEmptyPart(body.mfAnalysis);
    // The consolidated section stays even when there is nothing in it, and its card then shows
    // empty figures.
    const hidden = { CONSOLIDATED: false, STOCKS: isWithoutStocks, 'MUTUAL FUNDS': isWithoutFunds };
    const shown = filterTabs(portfolioSummaryTabComponents, countryConfig);
    const sections: Section[] = shown.flatMap(({ name: kind, img }) => {
      if (hidden[kind]) return [];
      // The cards are only the names of pages, which stay the same when new figures arrive. That
      // is why `body` goes along as `extraData`.
      const pages = kind === 'CONSOLIDATED' ? ['figures', 'nav'] : ['figures'];
      return {
        key: kind,
        draw: () => (
          <CardCarousel
            icon={img}
            title={kind}
            cards={pages}
            extraData={body}
            renderItem={(page) =>
              page === 'nav' ? (
                <NavCard data={body.navData ?? NO_NAV} benchmarkIndex={BENCHMARK_INDEX} />
              ) : (
                <FiguresCard figures={parts[kind]?.summaryData ?? NO_FIGURES} {...actions[kind]} />
              )
            }
          />
        ),
      };
    });
    // Pushed after the carousels, so a suggestion stands at the end of the page. It needs the kind
    // to be empty as well as the preference, so it goes away once something is invested.
    if (suggestsStocks && isWithoutStocks) {
      const hide = () => dispatch(showPortfolioAddStocksSuggestion(false));
      sections.push({
        key: 'add stocks',
        draw: () => <StocksEmptyView onButtonPress={addHolding} onHide={hide} />,
      });
    }
    // A part that was not sent counts as empty too, so without `hasFunds` a country that has no
    // fund analysis would still be offered to add funds.
    if (suggestsFunds && isWithoutFunds && hasFunds) {
      const hide = () => dispatch(showPortfolioAddMFSuggestion(false));
      sections.push({
        key: 'add funds',
        draw: () => <MFEmptyView onButtonPress={addHolding} onHide={hide} />,
      });
    }
    return sections;
  };

  return <SummaryPage loader={props.loader} getSections={getSections} onScroll={props.onScroll} />;
}
