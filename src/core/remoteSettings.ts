import { crashLog } from '@/platform/crash';
import { remoteConfig } from '@/platform/remoteConfig';
import { APP_VERSION_NAME } from './constants';
import type { FirebaseSettings, Id, StockSearchResult } from './types';

/** The outside services start from the build's own files; only the crash log waits to be asked. */
export function configureFirebase(): void {
  crashLog.setCollection(true);
}

/** Whose names a version may give to other parameters than the standard ones. */
type Overrides = Record<string, string | undefined>;

type PopularStockRow = [fullName: string, stockId: Id, code: string, pageType: string];

const toSearchResult = ([name, id, code, type]: PopularStockRow): StockSearchResult => ({
  get_full_name: name,
  stock_id: id,
  NSEcode: code,
  BSEcode: code,
  page_type: type,
});

function readPopularStocks(text: string): FirebaseSettings['popularStocksByCountry'] {
  const byCountry: Record<string, PopularStockRow[] | null> = JSON.parse(text);
  return Object.fromEntries(
    Object.entries(byCountry).map(([code, rows]) => [code, rows?.map(toSearchResult) ?? null]),
  );
}

interface Parameter {
  /** The parameter's standard name. */
  name: string;
  /** The key under which a version may name another one. */
  override?: string;
  read?: (text: string) => unknown;
  /** In place of a missing parameter; an empty record unless given. */
  missing?: unknown;
}

const RATING_PAUSE = 2;

// The spellings are those of the service's console.
const PARAMETERS: Record<keyof FirebaseSettings, Parameter> = {
  auth: { name: 'AuthKeys', override: 'authKey' },
  version: { name: 'V1', override: 'versionKey' },
  deepLinkingUrls: { name: 'DeepLinkingUrlsV3', override: 'DeepLinkingUrlsV1Key' },
  ratingShowOnceInDays: {
    name: 'ratingShowOnceInDays',
    override: 'ratingShowOnceInDaysKey',
    read: (text) => {
      const pause = Number.parseInt(text, 10);
      return Number.isNaN(pause) ? RATING_PAUSE : pause;
    },
    missing: RATING_PAUSE,
  },
  appStoreUrlObj: { name: 'appStoreUrl', override: 'appStoreUrlObjKey' },
  androidNotificationChannels: {
    name: 'AndroidNotificationChannels',
    override: 'androidNotificationChannelsKey',
  },
  termsPrivacyUrl: { name: 'termsPrivacyUrl', override: 'termsPrivacyUrlKey' },
  newsPostTypeNumberDict: { name: 'PostTypeNumberDict', override: 'newsPostTypeNumberDictKey' },
  popularStocksByCountry: {
    name: 'PopularStocksByCountry',
    override: 'popularStocksByCountryKey',
    read: readPopularStocks,
  },
  countryList: { name: 'CountryList', override: 'countryListKey' },
  countryWiseScreenMap: { name: 'CountryWiseScreenMap', override: 'countryWiseScreenMapKey' },
  PDFRequestHeaders: { name: 'PDFRequestHeaders', override: 'PDFRequestHeadersKey' },
  storagePath: { name: 'StoragePath', override: 'storagePathKey' },
  FaqUrlsGlobal: { name: 'FaqUrlsGlobal' },
  tableTopFilterMapping: { name: 'tableTopFilterMapping', override: 'tableTopFilterMappingKey' },
  oAuthLoginflags: { name: 'oAuthLoginflags', override: 'oAuthLoginflagsKey' },
  mutualFundsCategories: { name: 'MutualFundCategories', override: 'mutualFundCategoriesKey' },
};

/** The entry of this version, else of its line ("5.05"), else of its generation ("5"). */
function overridesOf(versions: Record<string, Overrides | undefined>): Overrides {
  const parts = APP_VERSION_NAME.split('.');
  return (
    versions[APP_VERSION_NAME] || versions[parts.slice(0, -1).join('.')] || versions[parts[0]] || {}
  );
}

async function loadSettings(): Promise<FirebaseSettings> {
  await remoteConfig.fetch(0);
  await remoteConfig.fetchAndActivate();
  const overrides = overridesOf(JSON.parse(remoteConfig.getString('versionConfigMap')));
  return Object.fromEntries(
    Object.entries(PARAMETERS).map(([field, { name, override, read, missing }]) => {
      const text = remoteConfig.getString((override && overrides[override]) || name);
      return [field, text ? (read ?? JSON.parse)(text) : (missing ?? {})];
    }),
  );
}

/**
 * Loads the remote settings and hands them over. When one parameter cannot be read, or the service
 * cannot be reached, nothing is handed over: the app goes on with the settings that it has.
 */
export async function getFirebaseAppSettings(
  callback: (settings: FirebaseSettings) => void = () => {},
): Promise<void> {
  let loaded: FirebaseSettings;
  try {
    loaded = await loadSettings();
  } catch {
    return;
  }
  callback(loaded);
}
