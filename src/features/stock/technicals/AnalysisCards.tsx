/*
 * Lays out labelled figures as a grid of tiles inside a titled block. Entries without a value are
 * filtered out first. Each remaining one becomes a tile that can be pressed only if it carries
 * extra data and a figure other than zero, and a press hands that data back to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { Tappable } from '@/platform/tappable';
import type { InfoEntry } from '@/ui/widgets';
import { Card } from '../Section';
import { AnalysisBlock } from './AnalysisBlock';

/**
 * The label is also the React key of the tile, so it must be unique within one list.
 */
export interface AnalysisItem {
  label: string;
  /** Of the value. */
  color: string;
  /** Without a value there is no tile; 0 is one. */
  data: number | string | null | undefined;
  /** With it the tile can be pressed. */
  extraData?: ServerRecord;
}

interface AnalysisCardsProps {
  analysisData: { title: string; data?: readonly AnalysisItem[] };
  /** At the right end of the title. */
  extreDescText?: string;
  addInfo?: readonly InfoEntry[];
  /**
   * Gets the label as it came, "3 Month", and not the plural drawn on the tile.
   */
  onPressHandler?: (label: string, color: string, extraData: ServerRecord) => void;
}

/**
 * A number passes whatever it is, 0 included; an empty text, null and undefined don't.
 */
const hasValue = ({ data }: AnalysisItem): boolean =>
  typeof data === 'number' || (typeof data === 'string' && data !== '');

/** "3 Month" lacks what "1 Year" does without. */
const inPlural = (label: string): string => (/^[2-9]/.test(label) ? `${label}s` : label);

/** Figures as tiles, two to a row. */
export function AnalysisCards(props: AnalysisCardsProps) {
  const { analysisData, extreDescText, addInfo, onPressHandler } = props;
  const styles = themedStyles();
  // Looks at the list before it is filtered, so entries that all lack a value still leave the
  // title standing.
  if (!analysisData.data?.length) return null;
  return (
    <AnalysisBlock
      title={analysisData.title}
      infoList={addInfo}
      headingEnd={extreDescText && <Text style={styles.description}>{extreDescText}</Text>}
    >
      <View style={styles.grid}>
        {analysisData.data.filter(hasValue).map(({ label, color, data, extraData }) => {
          // Number() decides for texts too: "1.25" can be pressed, while "0.00" gives 0 and "12%"
          // gives NaN, and both leave the tile disabled.
          const leadsOn = Boolean(extraData && Object.keys(extraData).length > 0 && Number(data));
          return (
            <Tappable
              key={label}
              style={styles.place}
              disabled={!leadsOn}
              accessibilityRole={leadsOn ? 'button' : undefined}
              onPress={() => onPressHandler?.(label, color, extraData ?? {})}
            >
              <Card style={styles.tile}>
                <Text style={styles.label}>{inPlural(label)}</Text>
                <Text style={[styles.value, { color }]}>{data}</Text>
              </Card>
            </Tappable>
          );
        })}
      </View>
    </AnalysisBlock>
  );
}

/**
 * Two places of 49% leave a gap of 2% between them, and a third wraps to the next row.
 */
const themedStyles = themed(() =>
  StyleSheet.create({
    description: {
      ...typographyStyles.regular[12],
      color: newColors.GREYSCALE_80,
      textAlign: 'right',
      marginLeft: wp(2.13),
    },
    grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
    place: { width: '49%', marginBottom: wp(1.87) },
    tile: {
      minHeight: hp(10.84),
      justifyContent: 'center',
      borderRadius: wp(1.07),
      paddingHorizontal: wp(4.27),
      paddingVertical: hp(1),
    },
    label: { ...typographyStyles.regular[12], color: newColors.GREYSCALE_80 },
    value: { ...typographyStyles.semiBold[24], letterSpacing: 1 },
  }),
);
