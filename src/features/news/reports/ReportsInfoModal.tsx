import { PureComponent } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import { BottomSheet, SheetFrame, type SheetHandle, SVRBSheet, SVScrollView } from '@/ui/widgets';

const entries = [
  {
    title: 'Rating',
    isUpgrade: true,
    description:
      'This means that the broker has upgraded their stock recommendation from their previous report (eg. from Sell to Buy)',
  },
  {
    title: 'Rating',
    isUpgrade: false,
    description:
      'The broker has downgraded their stock recommendation from their previous report (eg. from Buy to Hold)',
  },
  {
    title: 'Target',
    isUpgrade: true,
    description: "The broker has increased the stock's target price from their previous report",
  },
  {
    title: 'Target',
    isUpgrade: false,
    description: "The broker has decreased the stock's target price from their previous report",
  },
];

/** Explains the marks on a report. The owner opens it through `RBSheet`. */
export class ReportsInfoModal extends PureComponent {
  RBSheet: SheetHandle = new SVRBSheet();

  private setSheet = (sheet: SheetHandle | null) => {
    this.RBSheet = sheet ?? new SVRBSheet();
  };

  private close = () => this.RBSheet.close();

  override render() {
    return (
      <BottomSheet ref={this.setSheet} height="75%" closeOnDragDown={false}>
        <SheetFrame title="Research Reports" onClose={this.close}>
          <SVScrollView contentContainerStyle={styles().content}>
            {entries.map(({ title, isUpgrade, description }) => (
              <View key={description} style={styles().entry}>
                <View style={styles().heading}>
                  <Image source={isUpgrade ? UP : DOWN} style={styles().arrow} />
                  <Text
                    style={[styles().title, !isUpgrade && styles().downgrade]}
                    numberOfLines={1}
                  >
                    {title}
                  </Text>
                </View>
                <Text style={styles().description}>{description}</Text>
              </View>
            ))}
          </SVScrollView>
        </SheetFrame>
      </BottomSheet>
    );
  }
}

const UP = require('@/assets/icons/arrow-green.png');
const DOWN = require('@/assets/icons/arrow-red.png');

const styles = themed(() =>
  StyleSheet.create({
    content: { paddingHorizontal: wp(4.27) },
    entry: { marginBottom: hp(2.4) },
    heading: { flexDirection: 'row', alignItems: 'center' },
    arrow: { width: wp(3.2), height: wp(3.2), marginRight: wp(1.6), resizeMode: 'contain' },
    title: { ...typographyStyles.medium[16], color: newColors.ACCENT_GREEN, flexShrink: 1 },
    downgrade: { color: newColors.ACCENT_RED },
    description: {
      ...typographyStyles.regular[14],
      color: newColors.GREYSCALE_100,
      textAlign: 'justify',
      marginTop: hp(0.7),
    },
  }),
);
