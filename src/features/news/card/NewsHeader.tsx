import { memo } from 'react';
import { Image, type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { NewsHeaderTypes } from '@/core/constants';
import { APIDataFormatter } from '@/core/format';
import { getTextGrowth, hp, icons, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { NewsItem, RelatedStory } from '../types';
import type { CardLayout } from './cardLayouts';
import { CARD_EDGE } from './edge';

/** Given to the cards of the house's own news, where its logo on each would say nothing. */
export const NEWS_BY_SOLVANTRA = 'NEWS_BY_SOLVANTRA';

interface DateAndSourceProps {
  data: RelatedStory;
  style?: StyleProp<TextStyle>;
  /** At the standard size of text: a larger one hides no source. */
  lines?: number;
}

export function DateAndSource({ data, style, lines = 1 }: DateAndSourceProps) {
  const { pubDate, source } = data;
  return (
    <Text style={[styles().date, style]} numberOfLines={Math.ceil(lines * getTextGrowth())}>
      {APIDataFormatter('pubDate', pubDate)}
      {source ? ` | ${source}` : ''}
    </Text>
  );
}

export interface NewsHeaderProps {
  type: CardLayout['header'];
  data: NewsItem;
  screenType?: string;
}

/** When and by whom a story was published, and of what kind it is. */
export const NewsHeader = memo(({ type, data, screenType }: NewsHeaderProps) => {
  switch (type) {
    case NewsHeaderTypes.PUBLISH_DATE_AND_SOURCE_WITH_TAG:
      return (
        <View style={[styles().plain, styles().wrapping]}>
          <DateAndSource data={data} style={styles().besideTag} />
          {!!data.postType && <Text style={styles().tag}>{data.postType}</Text>}
        </View>
      );
    case NewsHeaderTypes.WITH_SOLVANTRA_LOGO:
      return screenType === NEWS_BY_SOLVANTRA ? (
        <View style={[styles().box, styles().row]}>
          <DateAndSource data={data} style={styles().free} lines={2} />
          <PostTypeTag postType={data.postType} />
        </View>
      ) : (
        <View style={styles().box}>
          <View style={[styles().row, styles().apart]}>
            <Image source={icons.solvantraFullLogo} style={styles().logo} />
            <PostTypeTag postType={data.postType} />
          </View>
          <DateAndSource data={data} style={styles().under} />
        </View>
      );
    case NewsHeaderTypes.REPORT:
      return (
        <View style={[styles().report, styles().row]}>
          <Image source={icons.report} style={styles().reportPicture} />
          <View style={styles().free}>
            <Text style={styles().date}>{APIDataFormatter('pubDate', data.pubDate)}</Text>
            <Text style={styles().broker}>{`REPORT BY ${data.source ?? ''}`}</Text>
          </View>
          {!!data.rType && <Text style={styles().tag}>{String(data.rType).toUpperCase()}</Text>}
        </View>
      );
    default:
      return (
        <View style={styles().plain}>
          <DateAndSource data={data} />
        </View>
      );
  }
});

function PostTypeTag({ postType }: Pick<NewsItem, 'postType'>) {
  if (!postType) return null;
  const kind = String(postType);
  const icon = { 'conference call': icons.confCall, 'rapid results': icons.rapidResults }[
    kind.toLowerCase()
  ];
  return (
    <View style={[styles().row, styles().whiteTag]}>
      {icon !== undefined && <Image source={icon} style={styles().tagIcon} />}
      <Text style={styles().tagText}>{kind.toUpperCase()}</Text>
    </View>
  );
}

const styles = themed(() => {
  const tagText = { ...typographyStyles.medium[10], color: newColors.GREYSCALE_60 };
  const tagBox = { paddingHorizontal: wp(2.13), paddingVertical: 3, borderRadius: wp(1.07) };
  return StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    apart: { justifyContent: 'space-between' },
    free: { flex: 1, marginRight: wp(2.13) },
    date: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_60 },
    plain: { paddingHorizontal: CARD_EDGE, paddingTop: wp(3.2) },
    wrapping: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      rowGap: 4,
    },
    besideTag: { flexShrink: 1, marginRight: wp(2.13) },
    tag: {
      ...tagText,
      ...tagBox,
      marginLeft: 'auto',
      overflow: 'hidden',
      backgroundColor: newColors.GREYSCALE_10,
    },
    box: {
      paddingHorizontal: CARD_EDGE,
      paddingVertical: wp(2.67),
      backgroundColor: newColors.ACCENT_BLUE_0,
    },
    logo: { width: wp(28), height: wp(5.94), resizeMode: 'contain' },
    under: { marginTop: hp(0.7) },
    whiteTag: { ...tagBox, flexShrink: 1, backgroundColor: newColors.GREYSCALE_0 },
    tagIcon: { width: wp(3.73), height: wp(3.73), marginRight: 4, resizeMode: 'contain' },
    tagText: { ...tagText, flexShrink: 1 },
    report: {
      paddingHorizontal: CARD_EDGE,
      paddingVertical: wp(2.67),
      borderBottomWidth: 1,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    reportPicture: {
      width: wp(8),
      height: wp(8),
      marginRight: wp(2.67),
      resizeMode: 'contain',
    },
    broker: { ...typographyStyles.medium[11], color: newColors.ACCENT_BLUE, marginTop: 2 },
  });
});
