import { act, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { fetcher } from '@/core/request';
import { store } from '@/core/store';
import PDFViewerScreen from './PDFViewerScreen';

jest.mock('@/core/request', () => ({
  ...jest.requireActual('@/core/request'),
  fetcher: jest.fn(),
}));
jest.mock('@/ui/host', () => ({ BaseComponent: () => null }));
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

const shownUrl = () => {
  const [view] = screen.container.queryAll((node) => node.type === 'PdfView');
  return view?.props.url;
};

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
