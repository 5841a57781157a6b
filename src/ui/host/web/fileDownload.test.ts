import { METHOD_GET_HOSTNAME } from '@/core/constants';
import { store } from '@/core/store';
import { doUserLogin, updateFirebaseSettings } from '@/core/store/actions';
import { downloadFile, openDocument } from '@/platform/download';
import { fileOpener, SVFileDownload } from './fileDownload';

jest.mock('@/platform/download', () => ({
  downloadFile: jest.fn(async () => ({ data: 'path' })),
  hasStoragePermission: jest.fn(),
  openDocument: jest.fn(async () => undefined),
}));

const onSuccess = jest.fn();
const onFailure = jest.fn();

const download = (url: string, params = {}, fileName?: string, fileType?: string) =>
  SVFileDownload(
    url,
    'GET',
    params,
    'app',
    'user',
    onSuccess,
    onFailure,
    false,
    fileName,
    fileType,
  );

const sent = () => jest.mocked(downloadFile).mock.lastCall?.[0];

test('lists repeat their key, and percent signs go out encoded once more', async () => {
  await download(`${METHOD_GET_HOSTNAME}/x/`, { group: ['a b', 'c&d'], none: undefined, n: 1 });
  expect(sent()?.url).toBe(`${METHOD_GET_HOSTNAME}/x/?group=a+b&group=c%2526d&n=1`);
  expect(sent()?.fileName).toMatch(/^File_\d+\.xlsx$/);
  expect(onSuccess).toHaveBeenCalledWith({ data: 'path' });
});

test('the name in the address wins, then the one given', async () => {
  await download(`${METHOD_GET_HOSTNAME}/files/day%20deals.xlsx`, {}, 'mine');
  expect(sent()?.fileName).toBe('day deals.xlsx');
  await download(`${METHOD_GET_HOSTNAME}/files/`, {}, 'mine', 'pdf');
  expect(sent()).toMatchObject({ fileName: 'mine.pdf', mimeType: 'application/pdf' });
});

test('a file opens for who has asked for it, and not for who has signed in since', () => {
  const open = fileOpener();
  open('path');
  store.dispatch(doUserLogin('another'));
  open('late');
  expect(jest.mocked(openDocument).mock.calls).toEqual([['path']]);
});

test('tokens go to the own hosts only', async () => {
  await download(`${METHOD_GET_HOSTNAME}/x/`);
  expect(sent()?.headers).toMatchObject({
    SolvantraAppToken: 'app',
    KEY: 'user',
    countryCode: 'IND',
  });
  expect(sent()?.headers).not.toHaveProperty('Content-Type');
  await download('https://elsewhere.example/a.xlsx');
  expect(sent()?.headers).not.toHaveProperty('SolvantraAppToken');
  expect(sent()?.headers).not.toHaveProperty('KEY');
});

test('a country with a site of its own serves its files, and its site gets the tokens', async () => {
  const site = 'https://files.own.example';
  store.dispatch(
    updateFirebaseSettings({ countryList: [{ code: 'IND', siteurl: site } as never] }),
  );
  await download(`${METHOD_GET_HOSTNAME}/x/`);
  expect(sent()?.url).toBe(`${site}/x/`);
  expect(sent()?.headers.KEY).toBe('user');
});

test('a failure is handed on', async () => {
  const error = new Error('refused');
  jest.mocked(downloadFile).mockRejectedValueOnce(error);
  await download(`${METHOD_GET_HOSTNAME}/x/`);
  expect(onFailure).toHaveBeenCalledWith(error);
});
