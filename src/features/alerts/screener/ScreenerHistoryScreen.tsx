import { createRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { POST_METHOD } from '@/core/constants';
import { ListLoader } from '@/core/load';
import { mapHeadersData } from '@/core/mapping';
import { SCREENER_ALERTS_HISTORY_URL } from '@/core/request/endpoints';
import { colors, hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { Id, TableColumn, TableRow } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { BaseComponent, type ScreenHost } from '@/ui/host';
import { LoadList, SVPureComponent, Toolbar } from '@/ui/widgets';
import { Divider } from '../Divider';
import type { AlertsNavigation } from '../types';
import { PARTS, PartLabel, type RunPart } from './parts';

/** One run of the alert, with the stocks that it found. */
type ScreenerAlertRun = { runTime?: string; flagMessage?: string } & {
  [part in RunPart]?: Id[] | null;
};

interface HistoryBody {
  alertHeaders?: TableColumn[];
  alertData?: TableRow[];
}

interface Props {
  navigation: AlertsNavigation;
  route: { params?: { screenPk?: Id; screenerName?: string } };
}

/** When the alert of a screener ran, and how many stocks came and went. */
export default class ScreenerHistoryScreen extends SVPureComponent<Props> {
  private readonly host = createRef<ScreenHost>();
  private readonly history = new ListLoader<Id, ScreenerAlertRun>({
    request: ({ question: screenPk, server }) =>
      server<HistoryBody | undefined>(
        { path: SCREENER_ALERTS_HISTORY_URL, method: POST_METHOD, fields: { screenPk } },
        ({ body }) => ({ rows: mapHeadersData(body?.alertHeaders, body?.alertData) }),
      ),
    host: () => this.host.current,
  });

  private get screenPk(): Id {
    return this.props.route.params?.screenPk ?? '';
  }

  private get screenerName(): string {
    return this.props.route.params?.screenerName ?? '';
  }

  override componentDidMount() {
    this.history.load(this.screenPk);
  }

  override componentWillUnmount() {
    this.history.drop();
  }

  private openRun = ({ Entries, Exits, Active }: ScreenerAlertRun) =>
    this.props.navigation.navigate?.('ScreenerHistoryDetail', {
      screenPk: this.screenPk,
      screenerName: this.screenerName,
      entries: Entries ?? [],
      exits: Exits ?? [],
      active: Active ?? [],
    });

  private renderRun = ({ item }: { item: ScreenerAlertRun }) => {
    const { runTime, flagMessage } = item;
    const counts = PARTS.map((part) => [part, item[part]?.length ?? 0] as const);
    const told = counts.map(([part, count]) => `${count} ${part}`).join(', ');
    return (
      <Tappable
        style={({ pressed }) => [styles().run, pressed && styles().pressed]}
        accessibilityRole="button"
        accessibilityLabel={`${runTime ?? ''}: ${told}`}
        onPress={() => this.openRun(item)}
      >
        <View style={styles().when}>
          <Text style={styles().time}>{runTime}</Text>
          {!!flagMessage && <Text style={styles().note}>{flagMessage}</Text>}
        </View>
        <View style={styles().counts}>
          {counts.map(([part, count]) => (
            <PartLabel key={part} part={part}>
              {count}
            </PartLabel>
          ))}
        </View>
      </Tappable>
    );
  };

  override render() {
    const { navigation } = this.props;
    return (
      <BaseComponent ref={this.host} navigation={navigation}>
        <Toolbar
          backButton
          title={this.screenerName}
          navigation={navigation}
          toolbarState={this.state.toolbarState}
        />
        <LoadList
          loader={this.history}
          // An alert that has not run yet leaves an empty list, which can be pulled down all the same.
          isEmpty={false}
          header={
            <View style={styles().legend}>
              {PARTS.map((part) => (
                <PartLabel key={part} part={part}>
                  {part === 'Active' ? 'Active Stocks' : part}
                </PartLabel>
              ))}
            </View>
          }
          renderItem={this.renderRun}
          ItemSeparatorComponent={Divider}
          onScroll={this.handleToolbarStateOnScroll}
        />
      </BaseComponent>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    legend: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'space-around',
      gap: wp(3.2),
      padding: wp(3.2),
    },
    run: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 56,
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1.6),
      backgroundColor: colors.white,
    },
    pressed: { opacity: 0.6 },
    when: { flex: 1, marginRight: wp(3.2) },
    time: { ...typographyStyles.medium[13], color: newColors.GREYSCALE_100 },
    note: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_60, marginTop: 2 },
    counts: { flexDirection: 'row', gap: wp(3.2) },
  }),
);
