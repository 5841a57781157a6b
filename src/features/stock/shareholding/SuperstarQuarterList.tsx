import { PureComponent } from 'react';
import type { CountryScreenConfig } from '@/core/types';
import { BottomSheet, SheetFrame, type SheetHandle, SVRBSheet } from '@/ui/widgets';
import { RadioList } from '../RadioList';
import { getQuarterLabel, isSelectedQuarter, type QuarterOption } from './quarters';

export interface SuperstarQuarterListProps {
  data: readonly QuarterOption[];
  /** Gets the chosen item of `data`, also when it is the one already selected. */
  onPress: (option: QuarterOption) => void;
  countryConfig: CountryScreenConfig;
}

interface State {
  selectedQuarter?: QuarterOption;
}

/** A sheet with the periods to choose from. */
export class SuperstarQuarterList extends PureComponent<SuperstarQuarterListProps, State> {
  override state: State = {};
  private sheet: SheetHandle = new SVRBSheet();

  private setSheet = (sheet: SheetHandle | null) => {
    this.sheet = sheet ?? new SVRBSheet();
  };

  open = (selectedQuarter?: QuarterOption) => {
    this.setState({ selectedQuarter });
    this.sheet.open();
  };

  closeDialog = () => this.sheet.close();

  private choose = (option: QuarterOption) => {
    this.setState({ selectedQuarter: option });
    this.props.onPress(option);
    this.closeDialog();
  };

  override render() {
    const { data, countryConfig } = this.props;
    const { selectedQuarter } = this.state;
    if (data.length === 0) return null;
    return (
      <BottomSheet ref={this.setSheet} height="95%">
        <SheetFrame
          title={countryConfig.QUARTER_STRING || 'Quarter Ending'}
          onClose={this.closeDialog}
        >
          <RadioList
            data={data}
            getLabel={getQuarterLabel}
            isSelected={(option) => isSelectedQuarter(option, selectedQuarter)}
            onPress={this.choose}
          />
        </SheetFrame>
      </BottomSheet>
    );
  }
}
