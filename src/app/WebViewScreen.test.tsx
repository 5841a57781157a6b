import { act, render, screen } from '@testing-library/react-native';
import { openExternally } from '@/platform/links';
import WebViewScreen, { getFormattedURL } from './WebViewScreen';

jest.mock('@/ui/host/web/SVWebview', () => ({ SVWebview: 'SVWebview' }));
jest.mock('@/platform/links', () => ({ openExternally: jest.fn(async () => undefined) }));

const PAGE = 'https://elsewhere.example/';
const navigation = { goBack: jest.fn(), replace: jest.fn() };
const show = () =>
  render(<WebViewScreen navigation={navigation} route={{ params: { url: PAGE } }} />);
const view = () => screen.container.queryAll((node) => node.type === 'SVWebview')[0].props;
const follow = (url: string) =>
  act(async () => view().onShouldStartLoadWithRequest({ url, navigationType: 'click' }));

test('leaves letters and calls to the system, and the page in its place', async () => {
  await show();
  for (const url of ['mailto:a@b.in', 'tel:100']) {
    expect(await follow(url)).toBe(false);
    expect(openExternally).toHaveBeenLastCalledWith(url);
  }
  expect(view().url).toBe(PAGE);
});

test('a link leads on again after the user has gone back', async () => {
  const next = `${PAGE}next`;
  const reach = (url: string) => act(async () => view().setNavigationStateUrl(url));
  await show();
  await reach(PAGE);
  await follow(next);
  await reach(next);
  await reach(PAGE);
  expect(view().url).toBe(PAGE);
  await follow(next);
  expect(view().url).toBe(next);
});

test.each([
  ['http://localhost:4700/markets/', 'http://localhost:4700/markets/?source=ziviza'],
  ['http://localhost:4700/news?id=5', 'http://localhost:4700/news?id=5&source=ziviza'],
  ['http://localhost:4700/about', 'http://localhost:4700/about/?source=ziviza'],
  ['https://x.example/?u=http://localhost:4700/', 'https://x.example/?u=http://localhost:4700/'],
  ['http://localhost:4700.x.example/', 'http://localhost:4700.x.example/'],
  [undefined, ''],
])('%s opens as %s', (url, shown) => {
  expect(getFormattedURL(url)).toBe(shown);
});
