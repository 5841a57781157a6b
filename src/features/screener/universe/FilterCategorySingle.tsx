/*
 * Draws the filter pane: the filters configured for the user's country, preceded by the user's own
 * metrics when logged in. Metrics come from the owner's props if it holds some, otherwise from a
 * loader started on mount, whose result is handed back to the owner. Nothing chosen is kept in
 * this component: a tap passes id and label to `setFilter`, RESET passes 0 and an empty label, and
 * the mark is found by comparing labels with `currentFilter`. Only the open category is local
 * state.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { countryCurrencyConfig } from '@/core/country';
import { useLoader, useLoadState } from '@/core/load';
import type { RootState } from '@/core/store';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { getCountryConfigValues } from '@/core/utils';
import { Tappable } from '@/platform/tappable';
import { useSession } from '@/ui/host/session';
import { LoadingView, RetryLine } from '@/ui/widgets';
import type { FilterCategory, FilterOption } from '../types';
import { makeMetricsLoader } from './catalog';
import { PickerColumns, PickerHeader, PickerRow } from './PickerColumns';
import type { FilterPaneProps } from './sheetProps';

/** Kept by the owner, so that another showing need not ask again. */
interface HeldMetrics {
  /**
   * An empty list counts as none held, so the pane then falls back to its own loader.
   */
  userMetrics?: FilterOption[];
  setUserMetrics?: (metrics: FilterOption[]) => void;
}

/**
 * Both the title of the user's category and the test that puts the "Manage Metrics" link under it,
 * so the two must stay one constant.
 */
const MY_METRICS = 'My Metrics';

/** Metrics are managed on the page of any stock. */
const METRICS_STOCK = {
  stockId: 630,
  stockName: 'Infosys Ltd',
  pageType: 'Equity',
  stockCode: 'INFY',
};

const settingOf = ({ app }: RootState) => app.firebase.tableTopFilterMapping;

/** The filters of the user's country, one of which is chosen with a tap. */
export function FilterCategorySingle(props: FilterPaneProps & HeldMetrics) {
  const { currentFilter, setFilter, toggle, navigation, setUserMetrics } = props;
  const { isLoggedIn } = useSession().userState;
  const mapping = useSelector(settingOf);
  const loader = useLoader(makeMetricsLoader);
  const { value: loaded, running, failure } = useLoadState(loader);
  // Undefined until the first tap on a category; the first category is open until then.
  const [openCategory, setOpenCategory] = useState<string>();

  const metrics = props.userMetrics?.length ? props.userMetrics : loaded;
  // An empty answer is still an array and therefore truthy: a user with no metrics ends the
  // loading instead of waiting for ever.
  const mustLoad = isLoggedIn && !metrics;
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each showing
  useEffect(() => {
    // Guests and panes that were given metrics send no request.
    if (mustLoad) loader.load();
  }, []);

  // The mapping is looked up by upper-case code, with IND standing in when no country code is set.
  const countryCode = (countryCurrencyConfig.countryCode || 'IND').toUpperCase();
  const ofCountry = (mapping?.[countryCode] ?? []) as unknown as FilterCategory[];
  const own = { id: 'my_metrics', name: MY_METRICS, options: metrics };
  // The user's metrics go first, which also makes them the category that opens by default.
  const categories: FilterCategory[] = [...(isLoggedIn && metrics ? [own] : []), ...ofCountry];
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each set of metrics
  useEffect(() => {
    if (loaded) setUserMetrics?.(loaded);
  }, [loaded]);

  // The second test covers the first draw, when the effect has not yet started the loader. After a
  // failure the country's filters are drawn all the same, with a retry line below.
  if (running || (mustLoad && !failure)) return <LoadingView />;

  // Ids may be numbers while the picker deals in strings, hence the conversion. With no categories
  // this is undefined and only the header is drawn.
  const open = categories.find(({ id }) => String(id) === openCategory) ?? categories[0];

  const manageMetrics = () => {
    // The sheet is asked to close before the stock page is pushed.
    toggle();
    const country = props.countryConfig ?? getCountryConfigValues();
    const stock = country?.FILTER_MY_METRICS_DEFAULT ?? {};
    // The country's stock replaces the built-in one as a whole, without mixing fields. `namespace`
    // is spread in last, so neither can override it.
    const hasStock = Object.keys(stock).length > 0;
    navigation?.push?.('Stocks', {
      ...(hasStock ? stock : METRICS_STOCK),
      namespace: 'my-metrics',
    });
  };

  return (
    <View style={styles().pane}>
      <PickerHeader title="Filters">
        <Tappable
          hitSlop={13}
          accessibilityRole="button"
          accessibilityLabel="RESET"
          onPress={() => setFilter?.(0, '')}
        >
          <Text style={styles().reset}>RESET</Text>
        </Tappable>
      </PickerHeader>
      {open?.options && (
        <PickerColumns
          categories={categories.map(({ id, name }) => ({ id: String(id), name }))}
          openCategory={String(open.id)}
          onOpen={setOpenCategory}
          options={open.options}
          drawOption={({ id, label }) => (
            <PickerRow
              kind="radio"
              label={label}
              isChosen={label === currentFilter}
              onPress={() => setFilter?.(id, label)}
            />
          )}
          footer={
            open.name === MY_METRICS ? (
              <Pressable
                style={({ pressed }) => [styles().link, pressed && styles().pressed]}
                accessibilityRole="link"
                accessibilityLabel="Manage Metrics"
                onPress={manageMetrics}
              >
                <Text style={styles().linkText}>{'Manage Metrics >'}</Text>
              </Pressable>
            ) : undefined
          }
        />
      )}
      {mustLoad && failure && <RetryLine message={failure.message} onRetry={loader.retry} />}
    </View>
  );
}

const styles = themed(() =>
  StyleSheet.create({
    pane: { flex: 1 },
    reset: { ...typographyStyles.medium[12], color: newColors.ACCENT_BLUE },
    link: { minHeight: 48, justifyContent: 'center', paddingHorizontal: wp(4.27) },
    pressed: { opacity: 0.6 },
    linkText: { ...typographyStyles.medium[14], color: newColors.ACCENT_BLUE },
  }),
);
