import { Platform } from 'react-native';
import type { Download } from './download';

const mockFiles: Record<string, string> = {};
let mockAnswer: { status: number; content: string } | 'lost';

jest.mock('react-native-blob-util', () => ({
  __esModule: true,
  default: {
    fs: {
      dirs: { DocumentDir: '/documents', CacheDir: '/cache' },
      stat: async (path: string) => ({ size: mockFiles[path].length }),
      readFile: async (path: string) => mockFiles[path],
      writeFile: async (path: string, text: string, encoding: BufferEncoding) => {
        mockFiles[path] = Buffer.from(text, encoding).toString('latin1');
      },
      unlink: async (path: string) => {
        if (!(path in mockFiles)) throw new Error('no such file');
        delete mockFiles[path];
      },
      mv: async (from: string, to: string) => {
        if (to in mockFiles) throw new Error('there is one already');
        mockFiles[to] = mockFiles[from];
        delete mockFiles[from];
      },
    },
    config: ({ path }: { path: string }) => ({
      fetch: async () => {
        mockFiles[path] = mockAnswer === 'lost' ? 'ha' : mockAnswer.content;
        if (mockAnswer === 'lost') throw new Error('The connection was lost.');
        const { status } = mockAnswer;
        return { info: () => ({ status }) };
      },
    }),
  },
}));

jest.replaceProperty(Platform, 'OS', 'ios');
const { downloadFile, saveFile } = jest.requireActual('./download') as typeof import('./download');

const file: Download = {
  url: 'https://own.example/deals.xlsx',
  headers: {},
  fileName: 'Deals 5/3.xlsx',
  mimeType: 'x',
};
const SAVED = '/documents/Deals 5_3.xlsx';

test('an iPhone keeps the earlier file until the new one is complete', async () => {
  mockFiles[SAVED] = 'yesterday';
  for (const [answer, reason] of [
    ['lost' as const, 'Network request failed'],
    [{ status: 500, content: 'Oops' }, 'Please try again'],
    [{ status: 200, content: '<html>Sign in</html>' }, 'Please try again'],
    [
      { status: 200, content: '{"head":{"status":0,"statusDescription":"Success"}}' },
      'Please try again',
    ],
    [{ status: 200, content: '{"head":{"status":100,"statusDescription":"Sign in"}}' }, 'Sign in'],
  ] as const) {
    mockAnswer = answer;
    await expect(downloadFile(file)).rejects.toThrow(reason);
    expect(mockFiles).toEqual({ [SAVED]: 'yesterday' });
  }
  mockAnswer = { status: 200, content: 'today' };
  await expect(downloadFile(file)).resolves.toEqual({ data: SAVED });
  expect(mockFiles[SAVED]).toBe('today');
  await expect(downloadFile({ ...file, url: 'file:///a.xlsx' })).rejects.toThrow('web addresses');
});

test('every byte of a page reaches its file', async () => {
  const bytes = Uint8Array.from({ length: 20_000 }, (_, i) => i % 256);
  const path = await saveFile({ fileName: 'a.pdf', mimeType: 'application/pdf', bytes });
  expect(Buffer.from(mockFiles[path], 'latin1').equals(Buffer.from(bytes))).toBe(true);
});

test('a browser says in the same words that the connection was lost, be it midway', async () => {
  const browser = jest.requireActual('./download.web') as typeof import('./download.web');
  const lost = async () => {
    throw new TypeError('Failed to fetch');
  };
  const begun = { ok: true, headers: new Headers(), blob: lost } as unknown as Response;
  for (const answer of [lost, async () => begun]) {
    jest.spyOn(globalThis, 'fetch').mockImplementationOnce(answer);
    await expect(browser.downloadFile(file)).rejects.toThrow('Network request failed');
  }
});
