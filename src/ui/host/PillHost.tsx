import { Fragment, PureComponent, type ReactElement, type RefCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { hp, themed } from '@/core/theme';
import type { RouteOpener } from '@/core/types';
import { OptionPills, OptionPillsBg } from '@/ui/widgets';
import type { HostedTabProps } from './TabHost';

interface PilledList {
  getData: () => void;
}

export interface PilledListProps extends Omit<HostedTabProps, 'ref'> {
  ref: RefCallback<PilledList>;
  navigation: RouteOpener;
}

export interface ListPill {
  title: string;
  /** Draws the pill's list, which loads by itself. */
  draw: (list: PilledListProps) => ReactElement;
}

export interface PillHostProps extends Omit<PilledListProps, 'ref'> {
  pills: readonly ListPill[];
  /** The first one unless given. */
  initialPill?: string;
}

/** A tab of several lists, of which the chosen pill's is there. Each choice begins its list anew. */
export class PillHost extends PureComponent<PillHostProps, { selectedPill?: string }> {
  override state = {
    selectedPill: this.props.isSelected ? this.firstPill : undefined,
  };

  private get firstPill(): string {
    return this.props.initialPill ?? this.props.pills[0].title;
  }

  override componentDidUpdate() {
    // Made anew behind another tab, it is not told to load when it is shown.
    if (this.props.isSelected && !this.state.selectedPill) this.setSelectedPill(this.firstPill);
  }

  private list: PilledList | null = null;
  private readonly setList: RefCallback<PilledList> = (list) => {
    this.list = list;
  };

  setSelectedPill = (selectedPill: string): void => this.setState({ selectedPill });

  /** Called whenever the tab is shown again: the chosen pill stays. */
  getData = (): void => {
    if (this.state.selectedPill) this.list?.getData();
    else this.setSelectedPill(this.firstPill);
  };

  override render() {
    const { pills, initialPill: _, ...list } = this.props;
    const { selectedPill } = this.state;
    return (
      <View style={styles().tab}>
        <OptionPillsBg height={hp(16.75)} />
        <OptionPills
          containerStyle={styles().pills}
          options={pills.map(({ title }) => title)}
          selectedOption={selectedPill}
          onOptionSelection={this.setSelectedPill}
        />
        <Fragment key={selectedPill}>
          {pills
            .find(({ title }) => title === selectedPill)
            ?.draw({ ...list, ref: this.setList, isSelected: true })}
        </Fragment>
      </View>
    );
  }
}

const styles = themed(() =>
  StyleSheet.create({
    tab: { flex: 1 },
    pills: { marginTop: hp(1.2), marginBottom: 0 },
  }),
);
