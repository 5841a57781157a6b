import { createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ListLoader } from '@/core/load';
import { icons, themed, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { BaseComponent, type ScreenHost, StockSheets, type StockSheetsHandle } from '@/ui/host';
import {
  ExpandButton,
  expandAction,
  type FloatingMenuProps,
  FloatingMenuWithFocus,
  ImageButton,
  LoadList,
  type LoadListProps,
  SVPureComponent,
  Toolbar,
  type ToolbarNavigation,
  type ToolbarProps,
  toggleExpandAll,
} from '@/ui/widgets';
import { ReportsInfoModal } from './ReportsInfoModal';
import { ResearchReportCard } from './ResearchReportCard';
import type { ResearchReport } from './reportServices';

export interface ReportsPageProps {
  navigation: RouteOpener & ToolbarNavigation & FloatingMenuProps['navigation'];
}

export const REPORTS_PER_PAGE = 20;

/** A screen of brokers' reports, with an explanation of their marks and the way to search for more. */
export abstract class ReportsPage<
  Question,
  Extra = object,
  Props extends ReportsPageProps = ReportsPageProps,
> extends SVPureComponent<Props> {
  protected abstract readonly reports: ListLoader<Question, ResearchReport, Extra>;

  protected abstract getToolbar(): ToolbarProps;

  /** What the list shows besides the cards. */
  protected getListOptions(): Partial<LoadListProps<Question, ResearchReport, Extra, number>> {
    return {};
  }

  protected abstract openSearch: () => void;

  protected readonly hideBroker: boolean = false;
  protected readonly infoLabel: string = 'Info';

  protected readonly host = createRef<ScreenHost>();
  private readonly sheets = createRef<StockSheetsHandle>();
  private readonly info = createRef<ReportsInfoModal>();

  override componentWillUnmount() {
    this.reports.drop();
  }

  private drawCard = ({ item, index }: { item: ResearchReport; index: number }) => (
    <ResearchReportCard
      data={item}
      index={index}
      hideBroker={this.hideBroker}
      navigation={this.props.navigation}
      sheets={this.sheets}
    />
  );

  override render() {
    const { navigation } = this.props;
    return (
      <BaseComponent ref={this.host} navigation={navigation}>
        <Toolbar
          hideBottomBorder
          navigation={navigation}
          toolbarState={this.state.toolbarState}
          {...this.getToolbar()}
        >
          <ImageButton
            source={icons.info}
            accessibilityLabel={this.infoLabel}
            accessibilityHint="Information about the Research Report"
            onPress={() => this.info.current?.RBSheet.open()}
          />
          <View style={styles().action}>
            <ExpandButton />
          </View>
          <ImageButton
            source={icons.search}
            accessibilityLabel="Search"
            accessibilityHint="Navigates to search Screen"
            onPress={this.openSearch}
          />
        </Toolbar>
        <LoadList
          underMenu
          initialNumToRender={3}
          // Cards keep what the user has opened for as long as they are mounted.
          windowSize={21}
          loader={this.reports}
          renderItem={this.drawCard}
          onScroll={this.handleToolbarStateOnScroll}
          empty={{ message: 'No Results found' }}
          {...this.getListOptions()}
        />
        <FloatingMenuWithFocus
          navigation={navigation}
          horizontalData={[expandAction]}
          handleActionPress={toggleExpandAll}
        />
        <StockSheets ref={this.sheets} />
        <ReportsInfoModal ref={this.info} />
      </BaseComponent>
    );
  }
}

const styles = themed(() => StyleSheet.create({ action: { marginHorizontal: wp(4.27) } }));
