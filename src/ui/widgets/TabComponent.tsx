import {
  Children,
  Fragment,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  Image,
  type LayoutRectangle,
  Platform,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { setFirebaseAnalyticsScreenView } from '@/core/analytics';
import {
  colors,
  globalStyles,
  icons,
  newColors,
  TAB_BAR_HEIGHT,
  tabStyles,
  themed,
  wp,
} from '@/core/theme';
import type { TabItem } from '@/core/types';
import { Pager, type PagerHandle } from '@/platform/pager';
import { Tappable } from '@/platform/tappable';
import { BlinkingCircle } from './BlinkingCircle';

export interface TabComponentHandle {
  /** The pager reports the page it reaches, as after a swipe. */
  setPage(index: number): void;
}

export interface TabComponentProps {
  ref?: Ref<TabComponentHandle>;
  /** The screen's tabs; those marked to be shown count, each with the page at its place. */
  tabsList?: readonly TabItem[];
  /** Titles in place of a table of which no entry is shown. */
  tabs?: readonly string[];
  children?: ReactNode;
  initialTab?: number;
  /** Gets the place among the shown tabs. */
  onTabSelect: (index: number, title: string) => void;
  analyticsParams: () => object | null | undefined;
  /** False: no change of tab by a sideways swipe. */
  horizontalScroll?: boolean;
  newFeatureTabs?: readonly string[];
  /** Titles with an arrow that opens a choice. */
  multiOptionTabs?: readonly string[];
  /** Drawn at the end of the strip. */
  tabActionComponent?: () => ReactElement | null;
  tabActionEnabled?: boolean;
  tabActionHandler?: () => void;
}

const FIRST_REPORT_MS = 500;
/** Of a page's width; a browser may stop a pixel's fraction away. */
const ARRIVED = 0.01;

interface ShownTab {
  title: string;
  page: ReactNode;
}

function getShownTabs({ tabsList = [], tabs = [], children }: TabComponentProps): ShownTab[] {
  const pages: ReactNode[] = [];
  Children.forEach(children, (page) => pages.push(page));
  const shown = tabsList.flatMap(({ name, showTab }, index) =>
    showTab ? [{ title: name, page: pages[index] }] : [],
  );
  return shown.length > 0 ? shown : tabs.map((title, index) => ({ title, page: pages[index] }));
}

/** The tabs of a screen: a strip of titles above their pages. */
export function TabComponent(props: TabComponentProps) {
  const { ref, initialTab, onTabSelect, analyticsParams, horizontalScroll = true } = props;
  const styles = themedStyles();
  const shownTabs = getShownTabs(props);
  const titles = shownTabs.map(({ title }) => title);
  const firstPage = typeof initialTab === 'number' && initialTab >= 0 ? initialTab : 0;
  const [current, setCurrent] = useState(firstPage);
  const pager = useRef<PagerHandle>(null);
  const hasReported = useRef(false);
  const reported = useRef({ index: firstPage, title: titles[firstPage] });
  const goingTo = useRef<number>(undefined);

  const report = (index: number) => {
    hasReported.current = true;
    // An iPhone reports the page before it sets out for it.
    if (index !== goingTo.current) goingTo.current = undefined;
    setCurrent(index);
    const title = titles[index];
    reported.current = { index, title };
    if (title === undefined) return;
    onTabSelect(index, title);
    setFirebaseAnalyticsScreenView(title, analyticsParams());
  };
  const latestReport = useRef(report);
  latestReport.current = report;

  const setPage = (index: number) => {
    // The pager reports no page that it is on already.
    if (index !== current) goingTo.current = index;
    else if (index !== goingTo.current) goingTo.current = undefined;
    pager.current?.setPage(index);
    // Nor another tab that has come to stand in the place of the one it reported there.
    const { current: last } = reported;
    if (index === last.index && titles[index] !== last.title) report(index);
  };
  useImperativeHandle(ref, () => ({ setPage }));

  // iOS does not report the first page, unless the user has moved on in the meantime.
  useEffect(() => {
    if (Platform.OS !== 'ios' || firstPage !== 0) return;
    const timer = setTimeout(() => {
      if (!hasReported.current) latestReport.current(0);
    }, FIRST_REPORT_MS);
    return () => clearTimeout(timer);
  }, [firstPage]);

  return (
    <View style={styles.container}>
      <Strip
        titles={titles}
        current={current}
        newFeatureTabs={props.newFeatureTabs}
        multiOptionTabs={props.multiOptionTabs}
        onPress={setPage}
        onOptions={(index) => onTabSelect(index, titles[index])}
      >
        {props.tabActionComponent ? (
          props.tabActionComponent()
        ) : props.tabActionEnabled ? (
          <AddButton onPress={props.tabActionHandler} />
        ) : null}
      </Strip>
      <Pager
        ref={pager}
        initialPage={firstPage}
        scrollEnabled={horizontalScroll}
        onPageSelected={(index) => latestReport.current(index)}
        onPageScroll={(position) => {
          // A title that is far away is not to light up all those between.
          if (goingTo.current === undefined) setCurrent(Math.round(position));
          else if (Math.abs(position - goingTo.current) < ARRIVED) goingTo.current = undefined;
        }}
      >
        {shownTabs.map(({ title, page }) => (
          <Fragment key={title}>{page}</Fragment>
        ))}
      </Pager>
    </View>
  );
}

interface StripProps {
  titles: readonly string[];
  current: number;
  newFeatureTabs?: readonly string[];
  multiOptionTabs?: readonly string[];
  onPress: (index: number) => void;
  onOptions: (index: number) => void;
  children: ReactNode;
}

function Strip(props: StripProps) {
  const { titles, current, newFeatureTabs = [], multiOptionTabs = [] } = props;
  const styles = themedStyles();
  const strip = useRef<ScrollViewInstance>(null);
  const places = useRef<LayoutRectangle[]>([]);
  const width = useRef(0);

  const showCurrent = (animated: boolean) => {
    const place = places.current[current];
    if (!place || !width.current) return;
    strip.current?.scrollTo({ x: place.x - (width.current - place.width) / 2, animated });
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: it follows the selected title
  useEffect(() => showCurrent(true), [current]);

  return (
    <View style={styles.strip}>
      <ScrollView
        ref={strip}
        horizontal
        style={styles.titles}
        contentContainerStyle={styles.titlesContent}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        accessibilityRole="tablist"
        onLayout={({ nativeEvent }) => {
          width.current = nativeEvent.layout.width;
          showCurrent(false);
        }}
      >
        {titles.map((title, index) => {
          const isSelected = index === current;
          const hasOptions = multiOptionTabs.includes(title);
          return (
            <View
              key={title}
              onLayout={({ nativeEvent }) => {
                places.current[index] = nativeEvent.layout;
                if (isSelected) showCurrent(false);
              }}
            >
              <Tappable
                style={[globalStyles.tabSize, isSelected && globalStyles.activeTabSize]}
                hitSlop={TITLE_REACH}
                accessibilityRole="tab"
                accessibilityLabel={title}
                aria-selected={isSelected}
                onPress={() => props.onPress(index)}
              >
                <View style={[tabStyles.titleContainer, hasOptions && styles.beforeArrow]}>
                  {newFeatureTabs.includes(title) && <BlinkingCircle />}
                  <Text
                    style={
                      isSelected ? globalStyles.indicatorSelectedText : globalStyles.indicatorText
                    }
                  >
                    {title}
                  </Text>
                </View>
              </Tappable>
              {/* Beside the tab, not in it: a screen reader reaches both. */}
              {hasOptions && (
                <Tappable
                  style={styles.options}
                  hitSlop={isSelected ? ARROW_REACH : undefined}
                  disabled={!isSelected}
                  accessibilityRole="button"
                  accessibilityLabel={`${title} options`}
                  aria-disabled={!isSelected}
                  onPress={() => props.onOptions(index)}
                >
                  <Image
                    source={require('@/assets/icons/dark/arrow-down-blue.png')}
                    style={[styles.arrow, isSelected && { tintColor: newColors.WHITE }]}
                  />
                </Tappable>
              )}
            </View>
          );
        })}
      </ScrollView>
      {props.children}
    </View>
  );
}

function AddButton({ onPress }: { onPress?: () => void }) {
  const styles = themedStyles();
  return (
    <View style={styles.action}>
      <Tappable
        style={styles.add}
        hitSlop={15}
        accessibilityRole="button"
        accessibilityLabel="Add"
        onPress={onPress}
      >
        <Image source={icons.addGradient} style={globalStyles.mediumIcon} />
      </Tappable>
    </View>
  );
}

const TITLE_REACH = { top: 15, bottom: 15 };
const ARROW_REACH = { top: 15, bottom: 15, left: 13, right: 13 };
const ARROW = 18;
const ARROW_GAP = 3;

const themedStyles = themed(() =>
  StyleSheet.create({
    container: { flex: 1, backgroundColor: colors.whiteTwo },
    strip: {
      flexDirection: 'row',
      alignItems: 'center',
      height: TAB_BAR_HEIGHT,
      backgroundColor: newColors.GREYSCALE_0,
      borderBottomWidth: 0.8,
      borderBottomColor: newColors.GREYSCALE_50_15,
    },
    titles: { flex: 1, height: '100%' },
    titlesContent: { alignItems: 'center', paddingHorizontal: wp(1.34) },
    beforeArrow: { marginRight: ARROW + ARROW_GAP },
    options: {
      position: 'absolute',
      top: 0,
      bottom: 0,
      right: wp(3.2),
      justifyContent: 'center',
    },
    arrow: { width: ARROW, height: ARROW, resizeMode: 'contain' },
    action: {
      height: '70%',
      justifyContent: 'center',
      paddingHorizontal: wp(3.2),
      borderLeftWidth: 1,
      borderLeftColor: newColors.GREYSCALE_70,
    },
    add: { padding: 4, borderRadius: 100, backgroundColor: newColors.ACCENT_BLUE_0 },
  }),
);
