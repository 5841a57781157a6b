import { PureComponent } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { colors, hp, newColors, RFPercentage, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet } from './BottomSheet';
import { SheetFrame } from './SheetFrame';
import { type SheetHandle, SVRBSheet } from './SVRBSheet';
import { SVScrollView } from './SVScrollView';

export interface InfoEntry {
  title?: string;
  description?: string;
}

/** Explains terms. The owner opens it through `RBSheet`. */
export class MomentumInfoBSheet extends PureComponent<{ infoList?: readonly InfoEntry[] }> {
  RBSheet: SheetHandle = new SVRBSheet();

  private setSheet = (sheet: SheetHandle | null) => {
    this.RBSheet = sheet ?? new SVRBSheet();
  };

  closeDialog = () => this.RBSheet.close();

  override render() {
    const styles = themedStyles();
    return (
      <BottomSheet ref={this.setSheet} height="55%" closeOnDragDown={false}>
        <SheetFrame onClose={this.closeDialog}>
          <SVScrollView contentContainerStyle={styles.content}>
            {this.props.infoList?.map(({ title, description }, index) => (
              <View key={index} style={styles.entry}>
                <Text style={styles.title} numberOfLines={1} accessibilityRole="header">
                  {title}
                </Text>
                <Text style={styles.description}>{description}</Text>
              </View>
            ))}
          </SVScrollView>
        </SheetFrame>
      </BottomSheet>
    );
  }
}

const themedStyles = themed(() =>
  StyleSheet.create({
    content: { paddingHorizontal: wp(4.27) },
    entry: { marginBottom: hp(2) },
    title: { ...typographyStyles.medium[18], color: newColors.GREYSCALE_100 },
    description: {
      fontSize: RFPercentage(2.2),
      color: colors.black,
      opacity: 0.85,
      marginTop: hp(0.8),
    },
  }),
);
