import { PureComponent } from 'react';
import { StyleSheet, Text } from 'react-native';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet } from './BottomSheet';
import { HeaderCountryList } from './HeaderCountryList';
import { SheetFrame } from './SheetFrame';
import { type SheetHandle, SVRBSheet } from './SVRBSheet';
import { SVScrollView } from './SVScrollView';

interface State {
  /** What the user was about to do in the other country. */
  navObjFn?: () => void;
}

/** Opens when the user asks for something that belongs to another country. */
export class CountrySwitchRbSheet extends PureComponent<object, State> {
  override state: State = {};

  private sheet: SheetHandle = new SVRBSheet();

  private setSheet = (sheet: SheetHandle | null) => {
    this.sheet = sheet ?? new SVRBSheet();
  };

  open = (navObjFn?: () => void) => this.setState({ navObjFn }, () => this.sheet.open());

  close = () => this.sheet.close();

  override render() {
    const styles = themedStyles();
    return (
      <BottomSheet ref={this.setSheet} height="40%" duration={0} style={styles.sheet}>
        <SheetFrame
          title="Please Switch country to do the action"
          titleLines={2}
          onClose={this.close}
        >
          <SVScrollView contentContainerStyle={styles.content}>
            <HeaderCountryList navObjFn={this.state.navObjFn} closeCountryDropdown={this.close} />
            <Text style={styles.note}>
              *The data you're trying to view is of a different country, please switch your country.
            </Text>
          </SVScrollView>
        </SheetFrame>
      </BottomSheet>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    sheet: { backgroundColor: newColors.ACCENT_BLUE_02 },
    content: { paddingHorizontal: wp(4.27) },
    note: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, marginTop: wp(3.2) },
  }),
);
