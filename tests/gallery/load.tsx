import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { connection } from '@/core/connection';
import { type AskPage, ListLoader, type Page, useLoader } from '@/core/load';
import { store } from '@/core/store';
import { doGuestLogin, updateFirebaseSettings } from '@/core/store/actions';
import { newColors, themed, typographyStyles, wp } from '@/core/theme';
import { LoadList } from '@/ui/widgets';
import type { GallerySection } from './Gallery';

store.dispatch(updateFirebaseSettings({ version: { baseUrl: 'http://localhost/' } }));
store.dispatch(doGuestLogin());

type Asked = AskPage<string, Page<string>, number>;

const ROWS = ['Solvex Steel', 'Agni Power', 'Kaveri Foods', 'Meru Cement', 'Deccan Sugar'];
const page = (next?: number): Page<string> => ({ rows: ROWS, next });

/** A list of the app, whose server answers as told. */
function Sample({ answer, again }: { answer: (ask: Asked) => void; again?: 'refresh' | 'more' }) {
  const list = useLoader(() => new ListLoader<string, string>({ request: answer }));
  useEffect(() => {
    list.load('stocks');
    if (again) list[again]();
  }, [list, again]);
  return (
    <View style={styles().box}>
      <LoadList
        loader={list}
        renderItem={({ item }) => <Text style={styles().row}>{item}</Text>}
        header={<Text style={styles().row}>What leads to another question stays</Text>}
        empty={{ message: 'No Results found' }}
        end="That's all folks!"
        pagesByScroll={1}
      />
    </View>
  );
}

const never = () => {};

const load: GallerySection = {
  Loading: () => <Sample answer={never} />,
  Rows: () => <Sample answer={({ answer }) => answer(page())} />,
  'Next pages, by scrolling and then by a button': () => (
    <Sample
      answer={({ answer, next = 0 }) => void setTimeout(() => answer(page(next + 1)), 1000)}
    />
  ),
  Refreshing: () => {
    let asked = 0;
    return (
      <Sample
        again="refresh"
        answer={({ answer }) => {
          asked += 1;
          if (asked === 1) answer(page());
        }}
      />
    );
  },
  'Next page failed': () => (
    <Sample again="more" answer={({ answer, fail, next }) => (next ? fail() : answer(page(1)))} />
  ),
  Empty: () => <Sample answer={({ answer }) => answer({ rows: [] })} />,
  Refused: () => <Sample answer={({ fail }) => fail('Server error - Please try again')} />,
  Offline: () => {
    // Before the list below asks.
    useState(() => connection.set(false));
    useEffect(() => () => connection.set(true), []);
    return <Sample answer={never} />;
  },
};

export default load;

const styles = themed(() =>
  StyleSheet.create({
    box: { height: 480, borderWidth: 1, borderColor: newColors.GREYSCALE_50_15 },
    row: { ...typographyStyles.regular[14], color: newColors.GREYSCALE_100, padding: wp(4) },
  }),
);
