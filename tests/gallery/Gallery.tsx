/// <reference types="expo/types/metro-require" />
import { useFonts } from 'expo-font';
import { Component, type ComponentType, lazy, type ReactNode, Suspense, use } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { GlobalText } from '@/app/GlobalText';
import { store } from '@/core/store';
import { colors, newColors, themeReady, wp } from '@/core/theme';
import { basicRegular, fonts } from '@/core/theme/fonts';

GlobalText.applyFontFamily(String(basicRegular.fontFamily));

/**
 * What a section's file exports as its default: each widget, or one of its states, by a name.
 * `?section=widgets&item=Toast&theme=dark&scale=1.2` shows one of them, `item=all` all.
 */
export type GallerySection = Record<string, ComponentType>;

// A section loads when it is chosen, so that a broken one leaves the others alone.
const files = require.context('./', false, /^\.\/(?!index)[a-z]\w*\.tsx$/, 'lazy');
/**
 * Turns "./dashboard.tsx" into "dashboard". The pattern above asks for a small first letter, which
 * keeps Gallery.tsx itself out of the list.
 */
const sections = files.keys().map((file) => file.slice('./'.length, -'.tsx'.length));

/**
 * Read once for the life of the page. That is enough, because a press on a link changes the
 * address and so loads the page anew.
 */
const query = new URLSearchParams(window.location.search);
const section = query.get('section');
const item = query.get('item');

/**
 * Created outside the components, so that renders share one load. A section name that matches no
 * file rejects inside the async function, and ShowError then shows the error.
 */
const Section = lazy(async () => {
  const { default: items = {} } = await files<Promise<{ default?: GallerySection }>>(
    `./${section}.tsx`,
  );
  // `lazy` needs a component as the default, but a section exports a record of them, so the record
  // is wrapped in one.
  return { default: () => <Items items={items} /> };
});

export default function Gallery() {
  // Suspends the whole gallery until the theme is ready. The Suspense further down cannot catch
  // this, as it is part of what this component returns.
  use(themeReady);
  const [hasFonts] = useFonts(fonts);
  if (!hasFonts) return null;
  return (
    <GestureHandlerRootView style={[styles.window, { backgroundColor: newColors.GREYSCALE_10 }]}>
      <SafeAreaProvider style={[styles.phone, { maxWidth: wp(100) }]}>
        <Provider store={store}>
          <View style={[styles.fill, { backgroundColor: colors.whiteTwo }]}>
            <ShowError>
              <Suspense>
                {section ? <Section /> : <Links name="section" values={sections} />}
              </Suspense>
            </ShowError>
          </View>
        </Provider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

function Items({ items }: { items: GallerySection }) {
  // A widget's own name is tried first, so one called "all" would win over the list of all. An
  // unknown name, or none, ends in the links.
  if (item && items[item]) {
    const Item = items[item];
    return <Item />;
  }
  if (item !== 'all') return <Links name="item" values={Object.keys(items)} />;
  return (
    <ScrollView>
      {Object.entries(items).map(([name, Item]) => (
        <View key={name}>
          <Text style={[styles.heading, { color: newColors.GREYSCALE_80 }]}>{name}</Text>
          <Item />
        </View>
      ))}
    </ScrollView>
  );
}

function Links({ name, values }: { name: string; values: string[] }) {
  return (
    <ScrollView>
      {values.map((value) => (
        <Pressable
          key={value}
          accessibilityRole="link"
          onPress={() => {
            // The other parameters stay: "?section=dashboard&theme=dark" becomes
            // "?section=dashboard&theme=dark&item=Menu" after a press on Menu.
            query.set(name, value);
            window.location.search = query.toString();
          }}
        >
          <Text style={[styles.link, { color: newColors.ACCENT_BLUE }]}>{value}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

/**
 * A class, because React offers no hook for catching errors of children. The error is not reset,
 * so it stays until the page loads again. With `item=all` one failing widget replaces the whole
 * list, as the boundary stands around the section.
 */
class ShowError extends Component<{ children: ReactNode }, { error?: Error }> {
  override state: { error?: Error } = {};
  static getDerivedStateFromError = (error: Error) => ({ error });
  override render() {
    const { error } = this.state;
    return error ? <Text style={styles.link}>{error.stack}</Text> : this.props.children;
  }
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  window: { flex: 1, alignItems: 'center' },
  phone: { flex: 1, width: '100%' },
  heading: { padding: 12, fontSize: 12 },
  link: { padding: 12, fontSize: 16 },
});
