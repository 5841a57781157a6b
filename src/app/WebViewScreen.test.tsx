import { getFormattedURL } from './WebViewScreen';

jest.mock('@/ui/host/web/SVWebview', () => ({ SVWebview: () => null }));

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
