import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { capitalizeWords, getColor, numberWithCommas } from '@/core/format';
import { hp, newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { ServerRecord } from '@/core/types';
import { HighLowIndicatorChart, SparklineChart } from '@/ui/display';
import { EmptyView } from '@/ui/widgets';
import { EditButton } from './controls';

/** One of the user's metrics with the value that this stock has. */
export interface MetricValueRow {
  title?: string;
  shorttext?: string;
  st1?: string;
  value?: unknown;
  color?: string;
  color1?: string;
  color2?: string;
  type?: string;
}

interface MetricScreenProps {
  metrics: readonly MetricValueRow[];
  maxParamCount: number;
  /** The server wants users without a list of their own to make one. */
  showCreateMsg: boolean;
  editBtnHandler: () => void;
}

const closedEye = require('@/assets/icons/closed-eye-grey.png');

/** The user's own metrics. */
export function MetricScreen(props: MetricScreenProps) {
  const { metrics, maxParamCount, showCreateMsg, editBtnHandler } = props;
  return (
    <>
      <EditButton
        title="Edit List"
        text={`${metrics.length}/${maxParamCount} Metrics Added`}
        editBtnHandler={editBtnHandler}
      />
      {metrics.length > 0 ? (
        <View style={styles().card}>
          {metrics.map((metric, at) => (
            <ListItem key={at} metric={metric} />
          ))}
        </View>
      ) : (
        <View style={styles().empty}>
          <EmptyView
            imageSrc={closedEye}
            heading="Add metrics"
            message="Click on Edit Metrics to add your custom metrics"
          />
        </View>
      )}
      {metrics.length > 0 && showCreateMsg && (
        <EmptyView
          style={styles().invitation}
          imageSrc={closedEye}
          heading="See the metrics you want"
          button="Create your own list"
          onButtonPress={editBtnHandler}
        />
      )}
    </>
  );
}

const ListItem = memo(({ metric }: { metric: MetricValueRow }) => {
  const { title, shorttext, st1 } = metric;
  return (
    <View style={styles().row}>
      <View style={styles().names}>
        <Text style={styles().title} numberOfLines={2}>
          {title}
        </Text>
        <Text style={styles().caption} numberOfLines={1}>
          {capitalizeWords(shorttext || st1 || '-')}
        </Text>
      </View>
      <View style={styles().value}>
        <MetricValue {...metric} />
      </View>
    </View>
  );
});

function MetricValue({ type, value, color, color1, color2 }: MetricValueRow) {
  const record = (typeof value === 'object' && value ? value : {}) as ServerRecord;
  if (type === 'highlow_params') {
    const { high, low, ltp, changeP } = record as Record<string, number | undefined>;
    if (Object.keys(record).length === 0) return null;
    return (
      <HighLowIndicatorChart data={{ high, low, currentPrice: ltp, changePercent: changeP }} />
    );
  }
  if (type === 'sparkline') {
    if (Object.keys(record).length === 0) return null;
    const points = (record.v as number[] | undefined) ?? [];
    const isFalling = points[0] > points[points.length - 1];
    return (
      <SparklineChart
        chartData={{
          data: points,
          color: isFalling ? newColors.ACCENT_RED : newColors.ACCENT_GREEN,
        }}
      />
    );
  }
  return (
    <Text style={[styles().figure, { color: getColor(color || color1 || color2) }]}>
      {value ? String(numberWithCommas(value)) : '-'}
    </Text>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    card: {
      marginHorizontal: wp(3.2),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      padding: wp(4.27),
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    names: { flex: 2, paddingRight: wp(2.13) },
    title: { ...typographyStyles.medium[14], color: newColors.GREYSCALE_100 },
    caption: { ...typographyStyles.regular[11], color: newColors.GREYSCALE_80, marginTop: 2 },
    value: { flex: 1.5 },
    figure: { ...typographyStyles.semiBold[14], textAlign: 'right' },
    empty: { minHeight: hp(70) },
    /** As high as it needs: what an area inside the page cuts off cannot be reached on Android. */
    invitation: {
      position: 'relative',
      minHeight: hp(40),
      marginTop: wp(4.27),
      paddingBottom: 0,
    },
  }),
);
