import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { connection } from '@/core/connection';
import { fetcher } from '@/core/request';
import { store } from '@/core/store';
import PDFViewerScreen from './PDFViewerScreen';

jest.mock('@/core/request', () => ({
  ...jest.requireActual('@/core/request'),
  fetcher: jest.fn(),
}));
jest.mock('@/ui/host', () => ({ BaseComponent: 'Host' }));
jest.mock('@/platform/pdfView', () => ({ PdfView: 'PdfView' }));

const OWN = 'http://localhost:4700/report/7/';

const open = async (url?: string) => {
  jest.mocked(fetcher).mockClear();
  await render(
    <Provider store={store}>
      <PDFViewerScreen navigation={{ goBack: jest.fn() }} route={{ params: { url } }} />
    </Provider>,
  );
  expect(screen.getByRole('button', { name: 'Go Back' })).toBeTruthy();
};

const find = (type: string) => screen.container.queryAll((node) => node.type === type)[0];
const view = () => find('PdfView');
const shownUrl = () => view()?.props.url;

test.each(['https://elsewhere.example/report/7/', 'http://localhost:4700/a.pdf?x=1'])(
  'takes %s as it is, without asking with the tokens',
  async (url) => {
    await open(url);
    expect(fetcher).not.toHaveBeenCalled();
    expect(shownUrl()).toBe(url);
  },
);

test('asks the server for the address of a document', async () => {
  await open(OWN);
  expect(shownUrl()).toBeUndefined();
  const [address, , , , , , onSuccess] = jest.mocked(fetcher).mock.calls[0];
  expect(address).toBe(`${OWN}?source=ziviza`);
  await act(async () => onSuccess?.({ head: { status: 0 }, body: { url: 'http://x/y.pdf' } }));
  expect(shownUrl()).toBe('http://x/y.pdf');
});

test('asks again for a document that is for users only, once one has signed in', async () => {
  await open(OWN);
  const refuse = jest.mocked(fetcher).mock.calls[0][7];
  await act(async () => refuse?.('Please log in', 100));
  await act(async () => find('Host').props.refreshScreen());
  const onSuccess = jest.mocked(fetcher).mock.calls[1][6];
  await act(async () => onSuccess?.({ head: { status: 0 }, body: { url: 'http://x/y.pdf' } }));
  expect(shownUrl()).toBe('http://x/y.pdf');
});

test('opens where the server leads to, without the tokens', async () => {
  await open(OWN);
  const extra = jest.mocked(fetcher).mock.calls[0][10];
  await act(async () => extra?.onRedirect?.('https://elsewhere.example/7'));
  expect(shownUrl()).toBe('https://elsewhere.example/7');
  expect(fetcher).toHaveBeenCalledTimes(1);
});

test('says so when there is no document', async () => {
  await open();
  expect(screen.getByText('File Not Found')).toBeTruthy();
  expect(screen.queryByRole('button', { name: 'Download' })).toBeNull();

  await open(OWN);
  const onFailure = jest.mocked(fetcher).mock.calls[0][7];
  await act(async () => onFailure?.('failed'));
  expect(screen.getAllByText('File Not Found').length).toBeGreaterThan(0);
});

const PDF = 'http://localhost:4700/a.pdf';
const connect = (isConnected: boolean) => act(async () => connection.set(isConnected));

test('a document that the connection has lost is asked for again, a missing one is not', async () => {
  await open(PDF);
  await act(async () => view().props.onError(true));
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  expect(shownUrl()).toBe(PDF);

  await act(async () => view().props.onError(true));
  expect(screen.getByText('Network request failed')).toBeOnTheScreen();
  await connect(false);
  expect(screen.getByText('Wake up your connection!')).toBeOnTheScreen();
  await connect(true);
  expect(shownUrl()).toBe(PDF);

  await act(async () => view().props.onError(false));
  await connect(false);
  await connect(true);
  expect(screen.getByText('File Not Found')).toBeOnTheScreen();
});

test('so is the address of a document', async () => {
  await connect(false);
  await open(OWN);
  expect(screen.getByText('Wake up your connection!')).toBeOnTheScreen();
  expect(fetcher).not.toHaveBeenCalled();

  await connect(true);
  const [, , , , , , , onFailure, , , extra] = jest.mocked(fetcher).mock.calls[0];
  await act(async () => {
    extra?.onNoAnswer?.();
    onFailure?.('failed');
  });
  expect(screen.getByText('Network request failed')).toBeOnTheScreen();

  // Nor does a server in trouble say that there is none.
  await fireEvent.press(screen.getByRole('button', { name: 'Try Again' }));
  const refuse = jest.mocked(fetcher).mock.calls[1][7];
  await act(async () => refuse?.('Too busy', 500));
  expect(screen.getByText('Network request failed')).toBeOnTheScreen();
});
