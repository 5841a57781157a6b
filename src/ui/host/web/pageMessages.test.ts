import { saveFile } from '@/platform/download';
import { answerPageMessage, type WebPageMessage } from './pageMessages';

jest.mock('@/platform/device', () => ({
  ...jest.requireActual('@/platform/device'),
  os: 'android',
}));
jest.mock('@/platform/download', () => ({ saveFile: jest.fn(async () => 'path') }));

const answers = { showToast: jest.fn(), showLogin: jest.fn() };
const NOW = new Date('2026-03-05T10:00:20Z').getTime();
const STAMP = NOW + 10;

beforeEach(() => {
  jest.clearAllMocks();
  jest.useFakeTimers({ now: NOW });
});

async function post(message: WebPageMessage | string): Promise<void> {
  const text = typeof message === 'string' ? message : JSON.stringify(message);
  answerPageMessage(text, answers);
  await jest.advanceTimersByTimeAsync(0);
}

test.each<[string | undefined, string, string, string]>([
  [' Report ', 'application/pdf', `Report_${STAMP}.pdf`, 'application/pdf'],
  [undefined, 'text/csv', `File_${STAMP}.csv`, 'text/csv'],
  ['a', 'png', `a_${STAMP}.png`, 'png'],
  ['a', 'image/png', `a_${STAMP}.png`, 'image/png'],
  ['../../etc/x', 'text/../..', `_.._etc_x_${STAMP}`, 'text/../..'],
  ['..', 'png', `File_${STAMP}.png`, 'png'],
])('a file named %j of type %s is saved as %s', async (fileName, fileType, saved, mimeType) => {
  await post({ eventType: 'DOWNLOAD', eventCode: 100, fileType, blob: '72,105,256', fileName });
  expect(saveFile).toHaveBeenCalledWith({
    fileName: saved,
    mimeType,
    bytes: new Uint8Array([72, 105, 0]),
  });
  expect(answers.showToast).toHaveBeenLastCalledWith(`Downloaded: ${saved}`);
  expect(answers.showLogin).not.toHaveBeenCalled();
});

test.each<WebPageMessage>([
  { eventType: 'download', fileType: 'pdf' },
  { eventType: 'download', blob: '1' },
  { eventType: 'download', fileType: 'pdf', blob: '1,"x"' },
  { eventType: 'download', fileType: 'pdf', blob: '1],[2' },
])('%j saves nothing', async (message) => {
  await post(message);
  expect(saveFile).not.toHaveBeenCalled();
  expect(answers.showToast).toHaveBeenLastCalledWith('Something went wrong');
});

test('a failed write is told', async () => {
  jest.mocked(saveFile).mockRejectedValueOnce(new Error('full'));
  await post({ eventType: 'download', fileType: 'pdf', blob: '1' });
  expect(answers.showToast).toHaveBeenLastCalledWith('Something went wrong');
});

test('texts are shown, sign-ins asked for, and the rest is ignored', async () => {
  await post({ eventType: 'ShowMessage', message: 'Saved' });
  expect(answers.showToast.mock.calls).toEqual([['Saved']]);
  await post({ eventCode: '100' });
  expect(answers.showLogin).toHaveBeenCalledTimes(1);
  for (const text of ['{"eventType":"showmessage","message":5}', '{"eventCode":7}', 'hi', 'null']) {
    await post(text);
  }
  expect(answers.showToast).toHaveBeenCalledTimes(1);
  expect(answers.showLogin).toHaveBeenCalledTimes(1);
});
