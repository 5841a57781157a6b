import { remoteConfig } from '@/platform/remoteConfig';
import { getFirebaseAppSettings } from './remoteSettings';

jest.mock('./constants', () => ({ APP_VERSION_NAME: '5.05.02' }));
jest.mock('@/platform/remoteConfig', () => ({
  remoteConfig: { fetch: jest.fn(), fetchAndActivate: jest.fn(), getString: jest.fn() },
}));

async function load(parameters: Record<string, string>) {
  jest.mocked(remoteConfig.getString).mockImplementation((name) => parameters[name] ?? '');
  const callback = jest.fn();
  await getFirebaseAppSettings(callback);
  return callback.mock.calls;
}

test('each field comes from its standard parameter, or from the one that the version names', async () => {
  const [[settings]] = await load({
    versionConfigMap: '{"5.05": {"countryListKey": "CountryListNew", "versionKey": ""}, "5": {}}',
    V1: '{"baseUrl": "https://api.example.com/mapp/v1/"}',
    CountryList: '[{"code": "OLD"}]',
    CountryListNew: '[{"code": "IND"}]',
    ratingShowOnceInDays: '5',
    PopularStocksByCountry: '{"IND": [["Alfa Ltd", 7, "ALFA", "Equity"]], "USA": null}',
  });
  expect(settings).toMatchObject({
    version: { baseUrl: 'https://api.example.com/mapp/v1/' },
    countryList: [{ code: 'IND' }],
    ratingShowOnceInDays: 5,
    termsPrivacyUrl: {},
  });
  const stock = { get_full_name: 'Alfa Ltd', stock_id: 7, page_type: 'Equity' };
  expect(settings.popularStocksByCountry).toEqual({
    IND: [{ ...stock, NSEcode: 'ALFA', BSEcode: 'ALFA' }],
    USA: null,
  });
});

test('an exact version goes before its line, and no entry at all means the standard names', async () => {
  const names = { StoragePath: '{"path": "/standard"}', b: '{"path": "/b"}' };
  const path = async (versions: object) => {
    const [[settings]] = await load({ ...names, versionConfigMap: JSON.stringify(versions) });
    return [settings.storagePath.path, settings.ratingShowOnceInDays];
  };
  const other = { storagePathKey: 'b' };
  expect(await path({ '5.05.02': other, '5.05': {} })).toEqual(['/b', 2]);
  expect(await path({ '5': other })).toEqual(['/b', 2]);
  expect(await path({ '5.04': other })).toEqual(['/standard', 2]);
});

test.each([
  ['no version table', {}],
  ['an empty version table', { versionConfigMap: 'null' }],
  ['one unreadable parameter', { versionConfigMap: '{}', AuthKeys: '{"Solv' }],
  [
    'popular stocks of another form',
    { versionConfigMap: '{}', PopularStocksByCountry: '{"IND": 1}' },
  ],
])('%s leaves the settings that the app has', async (_, parameters) => {
  expect(await load(parameters as Record<string, string>)).toEqual([]);
});

test('a service out of reach leaves them, too', async () => {
  jest.mocked(remoteConfig.fetch).mockRejectedValueOnce(new Error('offline'));
  expect(await load({ versionConfigMap: '{}' })).toEqual([]);
});
