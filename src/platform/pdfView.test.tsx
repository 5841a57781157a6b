import { render } from '@testing-library/react-native';
import type { RefObject } from 'react';
import type { PdfError } from 'react-native-pdf';
import { PdfView } from './pdfView';

interface Viewer {
  ref: RefObject<unknown>;
  onError: (error: PdfError) => void;
}
const mockPdf = jest.fn((_props: Viewer) => null);
jest.mock('react-native-pdf', () => ({
  __esModule: true,
  default: (props: Viewer) => mockPdf(props),
}));

test.each([
  ['is lost with the connection', undefined, false, true],
  ['is cut off', 200, false, true],
  ['is kept back by a server in trouble', 503, false, true],
  ['is missing', 404, false, false],
  ['cannot be drawn', undefined, true, false],
])('tells whether to ask again for a document that %s', async (_, status, isDownloaded, isLost) => {
  const onError = jest.fn();
  await render(<PdfView url="x" headers={{}} renderLoading={() => <></>} onError={onError} />);
  const [viewer] = mockPdf.mock.lastCall ?? [];
  if (viewer) viewer.ref.current = { state: { isDownloaded } };
  viewer?.onError(Object.assign(new Error('DownloadFailed'), status && { status }));
  expect(onError).toHaveBeenCalledWith(isLost);
});
