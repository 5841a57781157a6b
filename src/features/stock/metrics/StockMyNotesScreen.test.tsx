import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doUserLogin } from '@/core/store/actions';
import { updateNotes } from '../stockService';
import type { StockTabProps } from '../types';
import { StockMyNotesScreen } from './StockMyNotesScreen';

jest.mock('../stockService', () => ({ updateNotes: jest.fn() }));

const tab: Partial<StockTabProps> = {
  baseURL: 'https://api.example.com/',
  userState: store.getState().user,
};
const field = () => screen.getByPlaceholderText('Add your notes');
const press = (name: string) => fireEvent.press(screen.getByText(name));
const sent = () => jest.mocked(updateNotes).mock.calls;

test('an answer for somebody else or for a closed sheet leaves the note that is being written', async () => {
  const onSave = jest.fn();
  await render(
    <Provider store={store}>
      <StockMyNotesScreen {...(tab as StockTabProps)} note="" unsaved={{}} onSave={onSave} />
    </Provider>,
  );
  await press('ADD');
  await fireEvent.changeText(field(), 'first');
  await press('SAVE');
  await press('SAVE');
  expect(sent()).toHaveLength(1);

  store.dispatch(doUserLogin('ravi'));
  await act(async () => sent()[0][1]({ statusDescription: 'Saved' }));
  expect(onSave).not.toHaveBeenCalled();
  await press('SAVE');
  expect(sent()).toHaveLength(2);

  // While that is on its way, the user closes the sheet and begins anew.
  await press('CANCEL');
  await press('ADD');
  await fireEvent.changeText(field(), 'second');
  await act(async () => sent()[1][1]({ statusDescription: 'Saved' }));
  expect(onSave).toHaveBeenCalledWith('first');
  await act(() => new Promise((done) => setTimeout(done, 400)));
  expect(field().props.value).toBe('second');
});
