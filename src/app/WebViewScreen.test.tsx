import { render, screen } from '@testing-library/react-native';
import { openExternally } from '@/platform/links';
import WebViewScreen, { getFormattedURL } from './WebViewScreen';

jest.mock('@/ui/host/web/SVWebview', () => ({ SVWebview: 'SVWebview' }));
jest.mock('@/platform/links', () => ({ openExternally: jest.fn(async () => undefined) }));

test('leaves letters and calls to the system, and the page in its place', async () => {
  const navigation = { goBack: jest.fn(), replace: jest.fn() };
  const page = 'https://elsewhere.example/';
  await render(<WebViewScreen navigation={navigation} route={{ params: { url: page } }} />);
  const [view] = screen.container.queryAll((node) => node.type === 'SVWebview');
  for (const url of ['mailto:a@b.in', 'tel:100']) {
    expect(view.props.onShouldStartLoadWithRequest({ url, navigationType: 'click' })).toBe(false);
    expect(openExternally).toHaveBeenLastCalledWith(url);
  }
  expect(view.props.url).toBe(page);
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
