import { isOwnUrl } from './ownHost';
import { store } from './store';
import type { CountryRecord } from './types';

jest.mock('@/platform/settings', () => ({
  settings: {
    apiPostHost: 'https://api.maker.com',
    apiGetHost: 'https://read.maker.com',
    webRoot: 'https://www.maker.com/',
  },
}));

it.each([
  ['https://www.maker.com/stock/1/', true],
  ['HTTPS://WWW.MAKER.COM:443', true],
  ['https://charts.www.maker.com/x', true],
  ['https://read.maker.com/mapp/v1/?next=https://evil.com', true],
  ['https://maker.in/IND/', true],
  ['http://10.0.0.5:8000/mapp/', true],
  ['https://services.maker.net/mapp/v1/stock/', true],
  ['https://us.maker.org/markets/', true],
  ['https://evil.com/?next=https://www.maker.com/', false],
  ['https://evil.com/www.maker.com/', false],
  ['https://www.maker.com.evil.com/', false],
  ['https://evilwww.maker.com/', false],
  ['https://www.maker.com@evil.com/', false],
  ['https://evil.com\\@www.maker.com/', false],
  ['https://www.maker.com\\@evil.com/', false],
  ['https://www.maker.com\t@evil.com/', false],
  ['https://www.maker.com/stock/1/\r\n', true],
  ['https://www.maker.com:8443/', false],
  ['http://www.maker.com/', false],
  ['http://10.0.0.5:9000/', false],
  ['javascript:"https://www.maker.com/"', false],
  ['//www.maker.com/', false],
  ['', false],
  [undefined, false],
])('tells whose address %p is', (url, expected) => {
  store.dispatch({ type: 'SET_TEST_URL', payload: 'http://10.0.0.5:8000' });
  store.dispatch({
    type: 'UPDATE_FIREBASE_SETTINGS',
    payload: {
      countryList: [
        { code: 'IND', siteurl: 'https://maker.in' },
        { code: 'USA' },
      ] as CountryRecord[],
      version: { baseUrl: 'https://services.maker.net/mapp/v1/' },
      countryWiseScreenMap: { IND: null, USA: { WEBVIEW_SERVER_URL: 'https://us.maker.org/' } },
    },
  });
  expect(isOwnUrl(url)).toBe(expected);
});
