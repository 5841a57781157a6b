import { PureComponent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { CountryScreenConfig } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import { BottomSheet, SheetFrame, type SheetHandle, SVFlatList, SVRBSheet } from '@/ui/widgets';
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
    const styles = themedStyles();
    return (
      <BottomSheet ref={this.setSheet} height="95%">
        <SheetFrame
          title={countryConfig.QUARTER_STRING || 'Quarter Ending'}
          onClose={this.closeDialog}
        >
          <SVFlatList
            data={data}
            extraData={selectedQuarter}
            showsVerticalScrollIndicator={false}
            accessibilityRole="radiogroup"
            renderItem={({ item }) => {
              const checked = isSelectedQuarter(item, selectedQuarter);
              const label = getQuarterLabel(item);
              return (
                <Tappable
                  style={styles.row}
                  accessibilityRole="radio"
                  accessibilityLabel={label}
                  aria-checked={checked}
                  onPress={() => this.choose(item)}
                >
                  <View style={[styles.box, checked && styles.checkedBox]}>
                    {checked && <View style={styles.dot} />}
                  </View>
                  <Text style={styles.label}>{label}</Text>
                </Tappable>
              );
            }}
          />
        </SheetFrame>
      </BottomSheet>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      paddingHorizontal: wp(4.27),
    },
    box: {
      width: wp(4.8),
      height: wp(4.8),
      borderWidth: 1,
      borderRadius: 4,
      borderColor: newColors.GREYSCALE_70,
      alignItems: 'center',
      justifyContent: 'center',
      marginRight: wp(3.2),
    },
    checkedBox: { borderColor: colors.primary_color },
    dot: {
      width: wp(2.4),
      height: wp(2.4),
      borderRadius: wp(1.2),
      backgroundColor: colors.primary_color,
    },
    label: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
  }),
);
