import { Platform } from 'react-native';
import { keyValue } from '@/platform/keyValue';

/** iOS draws text a little larger by itself. */
const START = Platform.OS === 'ios' ? 0.95 : 1;

type Theme = typeof import('./index');
type Store = typeof import('@/core/store');

/** The app as it starts with these choices in storage. */
async function start(stored: { fontMode?: string; colorTheme?: string }) {
  for (const key of ['fontMode', 'colorTheme'] as const) {
    const value = stored[key];
    await (value === undefined ? keyValue.removeItem(key) : keyValue.setItem(key, value));
  }
  let theme!: Theme;
  let store!: Store['store'];
  jest.isolateModules(() => {
    jest.doMock('@/platform/keyValue', () => ({ keyValue }));
    Object.defineProperty(require('react-native').Platform, 'Version', { value: '18.1' });
    theme = require('./index');
    store = require('@/core/store').store;
  });
  return { theme, store };
}

test('starts light and follows the stored choices as soon as they are read', async () => {
  const { theme, store } = await start({
    fontMode: '{"mode":"Large","scale":1.1}',
    colorTheme: '{"mode":"dark"}',
  });
  const factory = jest.fn(() => ({ color: theme.newColors.GREYSCALE_100, icon: theme.icons.back }));
  const styles = theme.themed(factory);
  const first = styles();
  const standard = theme.RFPercentage(2.2) / START;
  expect(first.color).toBe('#1a1c3a');
  expect(styles()).toBe(first);

  await theme.themeReady;

  expect(styles().color).toBe('#e9eaeb');
  expect(styles().icon).toBe(theme.icons.back);
  expect(factory).toHaveBeenCalledTimes(2);
  expect(theme.globalStyles.positive.color).toBe('#64cc75');
  expect(store.getState().userPreferences.colorTheme).toEqual({ mode: 'dark' });
  // The table grows with the square of the chosen factor, a direct size with the factor.
  expect(theme.fontsize[14]).toBeCloseTo(standard * 1.21, 1);
  expect(theme.RFPercentage(2.2)).toBeCloseTo(standard * 1.1, 1);
  expect(theme.getPictureFactor()).toBe(1.1);
  expect(theme.typographyStyles.medium[14].fontSize).toBe(theme.fontsize[14]);
  expect(theme.typographyStyles.semiBold[13].fontSize).toBe(theme.fontsize[13]);
});

test.each([
  ['nothing', {}, '#ffffff', START],
  ['a text size without a factor', { fontMode: '{"mode":"Normal"}' }, '#ffffff', 1],
  ['an empty theme record', { colorTheme: '{}' }, '#1c1c1e', START],
  ['an unreadable theme', { colorTheme: '{"mode":' }, '#ffffff', START],
])('with %s stored', async (_, stored, card, factor) => {
  const { theme } = await start(stored);
  const standard = theme.RFPercentage(100) / START;
  await theme.themeReady;
  expect(theme.newColors.GREYSCALE_0).toBe(card);
  expect(theme.RFPercentage(100)).toBeCloseTo(standard * factor, 0);
  expect(theme.getPictureFactor()).toBe(1);
});

test('the palettes of another theme leave the current ones alone', async () => {
  const { theme } = await start({});
  await theme.themeReady;
  const dark = theme.getColorsForTheme('dark');
  expect(dark.colors.primary_color).toBe(dark.newColors.ACCENT_BLUE);
  expect(dark.colors.success).toBeUndefined();
  expect(theme.colors.primary_color).toBe('#0652dd');
});
