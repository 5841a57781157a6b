import type { RefObject } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { MFChecklistModalHandle } from '../checklist/MFChecklistModal';
import { hasScore, Score } from '../checklist/score';
import { shown } from '../figures';
import type { FundChecklist, FundDetails } from '../fundTypes';
import { ButtonViewAll, MFCommonStyle } from '../parts';

interface MFRankProps {
  mfChecklistData: FundChecklist;
  mfDetailsData: FundDetails;
  modalRef: RefObject<MFChecklistModalHandle | null>;
}

/** How the fund does in its checklist, and what funds of its kind are. */
export function MFRank({ mfChecklistData, mfDetailsData, modalRef }: MFRankProps) {
  const { category, category_description } = mfDetailsData;
  const isRated = hasScore(mfChecklistData);
  return (
    <View>
      <View style={styles().band}>
        <Text style={styles().step}>1/4</Text>
        <View style={MFCommonStyle().rowView}>
          <Text style={styles().question} accessibilityRole="header">
            Check if this MF is investable or not
          </Text>
          <Image source={icons.rankStatus} style={styles().picture} />
        </View>
      </View>
      <View style={[MFCommonStyle().cardView, MFCommonStyle().openCard, styles().raised]}>
        {isRated ? (
          <Score mfChecklistData={mfChecklistData} total={shown(mfChecklistData.totalnum)} />
        ) : (
          <Text style={styles().none}>No data available</Text>
        )}
      </View>
      {isRated && (
        <ButtonViewAll
          text="View all points"
          onPressBtn={() => modalRef.current?.openChecklistModal('performance')}
        />
      )}
      {Boolean(category) && (
        <View style={[MFCommonStyle().card, styles().about]}>
          <Text style={MFCommonStyle().txtSemiBoldGreyScale}>What are {category} Funds?</Text>
          <Text style={styles().description}>{category_description}</Text>
        </View>
      )}
    </View>
  );
}

const styles = themed(() => {
  const overlap = hp(10);
  return StyleSheet.create({
    band: {
      marginTop: wp(4),
      paddingHorizontal: wp(4),
      paddingTop: wp(4),
      paddingBottom: overlap,
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    step: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80, textAlign: 'right' },
    question: { ...typographyStyles.medium[20], color: newColors.GREYSCALE_100, width: '70%' },
    picture: { width: '30%', height: 100, resizeMode: 'contain' },
    raised: { marginTop: wp(4) - overlap },
    none: {
      ...typographyStyles.regular[14],
      minHeight: hp(10),
      paddingVertical: hp(3.5),
      color: newColors.GREYSCALE_80,
      textAlign: 'center',
    },
    about: { marginTop: wp(4), padding: wp(4), backgroundColor: newColors.GREYSCALE_0 },
    description: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      marginTop: wp(1.6),
    },
  });
});
