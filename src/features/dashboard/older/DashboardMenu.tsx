import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { CountryScreenConfig } from '@/core/country';
import { filterTabs } from '@/core/mapping';
import { type DashboardMenuItem, dashboardMenu } from '@/core/tabTables';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import type { RouteOpener } from '@/core/types';

interface Props {
  countryConfig: CountryScreenConfig;
  navigation: RouteOpener;
}

/** The way to every area, in two lines. */
export function DashboardMenu({ countryConfig, navigation }: Props) {
  const items = filterTabs(dashboardMenu, countryConfig);
  const middle = Math.ceil(items.length / 2);
  return (
    <View style={styles().menu}>
      {[items.slice(0, middle), items.slice(middle)].map((line, at) => (
        <View key={at} style={[styles().line, at === 0 && styles().firstLine]}>
          {line.map((item, index) => (
            <MenuItem
              key={item.name}
              item={item}
              isLast={index === line.length - 1}
              navigation={navigation}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

interface ItemProps {
  item: DashboardMenuItem;
  isLast: boolean;
  navigation: RouteOpener;
}

function MenuItem({ item, isLast, navigation }: ItemProps) {
  return (
    <Pressable
      style={({ pressed }) => [
        styles().item,
        !isLast && styles().divided,
        pressed && styles().pressed,
      ]}
      accessibilityRole="button"
      accessibilityLabel={item.name}
      onPress={() => navigation.navigate?.(item.action, item.extras)}
    >
      <Image source={item.icon} style={styles().icon} />
      <Text style={styles().name} numberOfLines={1} adjustsFontSizeToFit>
        {item.name}
      </Text>
    </Pressable>
  );
}

const styles = themed(() => {
  const lineColor = newColors.GREYSCALE_50_15;
  return StyleSheet.create({
    menu: {
      margin: wp(3.2),
      borderRadius: wp(2.13),
      backgroundColor: newColors.GREYSCALE_0,
    },
    line: { flexDirection: 'row' },
    firstLine: { borderBottomWidth: 1, borderBottomColor: lineColor },
    item: { flex: 1, alignItems: 'center', paddingVertical: wp(2.67), paddingHorizontal: 2 },
    divided: { borderRightWidth: 1, borderRightColor: lineColor },
    pressed: { opacity: 0.6 },
    icon: { width: wp(7.47), height: wp(7.47), resizeMode: 'contain' },
    name: { ...typographyStyles.regular[8], marginTop: 4, color: newColors.GREYSCALE_100 },
  });
});
