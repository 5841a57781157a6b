import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { asked, pass, replies, serve } from '@/core/testServer';
import { keyValue } from '@/platform/keyValue';
import FnoSearchScreen from './fno/FnoSearchScreen';
import IpoSearch from './ipo/IpoSearch';
import type { MarketNavigation } from './types';

jest.mock('@/platform/http', () => ({
  ...jest.requireActual('@/platform/http'),
  sendHttp: jest.fn(),
}));

const navigation = { push: jest.fn(), navigate: jest.fn() } as unknown as MarketNavigation;

beforeEach(() => serve());
afterEach(() => jest.useRealTimers());

const type = async (placeholder: string, text: string, ms = 500) => {
  await fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);
  await pass(ms);
};
const links = () => screen.queryAllByRole('link').map((row) => row.props.accessibilityLabel);

test('a search for derivatives keeps each pick once, by its address', async () => {
  const box = 'Search Futures & Options';
  const row = (name: string) => ({ name, url: `https://example.test/${name}` });
  replies['fno/search/'] = ({ searchTerm }) => ({
    body: { searchResults: searchTerm === 'none' ? [] : [row('Solv Near'), row('Solv Next')] },
  });
  await render(
    <Provider store={store}>
      <FnoSearchScreen navigation={navigation} />
    </Provider>,
  );
  await type(box, 'sol');
  expect(asked).toEqual([]);
  expect(screen.queryByText('No Results Found')).toBeNull();
  await type(box, 'solv');
  for (const name of ['Solv Near', 'Solv Next', 'Solv Near']) {
    await fireEvent.press(screen.getByRole('link', { name }));
    await pass();
  }
  expect(navigation.navigate).toHaveBeenCalledWith('WebView', { url: row('Solv Near').url });
  await type(box, '');
  expect(links()).toEqual(['Solv Next', 'Solv Near']);
  const kept = JSON.parse((await keyValue.getItem('recent_fno_stock_search')) ?? '');
  expect(kept).toEqual([row('Solv Next'), row('Solv Near')]);
  await type(box, 'none');
  expect(screen.getByText('No Results Found')).toBeOnTheScreen();
  // Neither before the next text is asked for nor until its answer.
  await type(box, 'solv', 50);
  expect(screen.queryByText('No Results Found')).toBeNull();
  await pass(55);
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  expect(screen.queryByText('No Results Found')).toBeNull();
});

test('a search for offers shows the newest text’s, and says when it failed', async () => {
  replies['ipo-search/'] = ({ search_text }) =>
    search_text === 'bad'
      ? { status: 1, text: 'Busy' }
      : {
          body: [{ company_name: `${search_text} Ltd`, ipo_id: 7, ipo_slug_name: 'slug' }],
          ms: search_text === 'te' ? 2000 : 10,
        };
  await render(
    <Provider store={store}>
      <IpoSearch navigation={navigation} />
    </Provider>,
  );
  await type('IPO Search', 'te');
  // While one is under way, the next text does not wait.
  await type('IPO Search', 'tej', 100);
  expect(links()).toEqual(['tej Ltd']);
  await pass(3000);
  expect(links()).toEqual(['tej Ltd']);
  await fireEvent.press(screen.getByRole('link'));
  expect(navigation.push).toHaveBeenCalledWith('IpoDetails', { pk: 7, slugName: 'slug' });
  await type('IPO Search', 'bad');
  expect(screen.getByText('Busy')).toBeOnTheScreen();
  expect(screen.queryByText('No Results Found')).toBeNull();
});
