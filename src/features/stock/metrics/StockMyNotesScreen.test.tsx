/*
 * Draws the notes view alone and checks what becomes of text that has been typed but not saved.
 * Such text lives outside the component and belongs to a user, so the tests close and reopen the
 * sheet, hand in newer notes or change the user in the store, and then read the field. Answers
 * come with a delay, which leaves room to act while a save is on its way.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { store } from '@/core/store';
import { doGuestLogin, doUserLogin, doUserLogout } from '@/core/store/actions';
import { USER_DETAILS } from '@/core/store/types';
import { asked, pass, replies, serve } from '@/core/testServer';
import { sendHttp } from '@/platform/http';
import { Notice } from '@/ui/widgets';
import type { StockTabProps } from '../types';
import { StockMyNotesScreen } from './StockMyNotesScreen';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const SAVE = 'stock/addEditNotes/';
const onSave = jest.fn();
const tab = { stockId: 7, baseRef: { stockCountry: 'USA' } } as StockTabProps;
const field = () => screen.getByPlaceholderText('Add your notes');
const press = (name: string) => fireEvent.press(screen.getByText(name));
/**
 * Works only while the stock has no note, since the button reads EDIT otherwise.
 */
const write = async (text: string) => {
  await press('ADD');
  await fireEvent.changeText(field(), text);
};
const close = async () => {
  await fireEvent.press(screen.getAllByRole('button', { name: 'Close' })[0]);
  await pass();
  await pass();
};

/**
 * The note is a prop, so rendering again with another text plays the part of the owner that has
 * loaded a newer one. Notice gives the words of a refusal a place to appear.
 */
const screenWith = (note: string) => (
  <Provider store={store}>
    <StockMyNotesScreen {...tab} note={note} onSave={onSave} onLost={() => {}} />
    <Notice position="top" />
  </Provider>
);

beforeEach(async () => {
  jest.clearAllMocks();
  serve();
  await render(screenWith(''));
});

test('a text that is saved already gives way to a newer note', async () => {
  await write('first');
  await close();
  // Its answer was lost, or it was written elsewhere, too.
  await screen.rerender(screenWith('first'));
  await screen.rerender(screenWith('newer'));
  await press('EDIT');
  expect(field().props.value).toBe('newer');

  // The first text is kept as unsaved. The second equals the note again, so nothing is left to
  // keep and the newest note can show.
  for (const typed of ['newer one', 'newer']) await fireEvent.changeText(field(), typed);
  await close();
  await screen.rerender(screenWith('newest'));
  await press('EDIT');
  expect(field().props.value).toBe('newest');
});

test('an answer for somebody else or for a closed sheet leaves the note that is being written', async () => {
  replies[SAVE] = { text: 'Saved', ms: 1000 };
  await write('first');
  await press('SAVE');
  // The first save is still running, so this press sends nothing.
  await press('SAVE');
  expect(asked).toHaveLength(1);
  expect(jest.mocked(sendHttp).mock.lastCall?.[1]?.headers?.countryCode).toBe('USA');

  store.dispatch(doUserLogin('ravi'));
  await pass(1100);
  // The text was sent for the user before, so its answer must not reach the page of the one who is
  // signed in now.
  expect(onSave).not.toHaveBeenCalled();
  await press('SAVE');
  expect(asked).toHaveLength(2);

  // While that is on its way, the user closes the sheet and begins anew.
  await press('CANCEL');
  await write('second');
  await pass(1100);
  // The server has taken the first text, so the owner is told although the sheet was closed. The
  // new sheet stays open and keeps its own text.
  expect(onSave).toHaveBeenCalledWith('first');
  await pass();
  expect(field().props.value).toBe('second');
});

test('a refused note is told of and waits for its writer, whatever he has closed', async () => {
  replies[SAVE] = { status: 1, text: 'Too many notes', ms: 1000 };
  await write('Ask about the new plant');
  await press('SAVE');
  await close();
  expect(screen.getByText('Too many notes')).toBeOnTheScreen();
  await press('ADD');
  expect(field().props.value).toBe('Ask about the new plant');

  store.dispatch(doUserLogin('leela'));
  await close();
  await press('ADD');
  expect(field().props.value).toBe('');
});

test('a note waits while its writer has to sign in again, and shows to nobody else', async () => {
  // The token changes with each sign-in while the email stays, which is how a returning writer can
  // be told from somebody else.
  const signIn = (token: string, email: string) => {
    store.dispatch(doUserLogin(token));
    store.dispatch({ type: USER_DETAILS, payload: { email } });
  };
  // Reads what a newly opened sheet starts with. Nothing is typed, so looking does not alter what
  // is kept.
  const reopened = async () => {
    await press('ADD');
    const { value } = field().props;
    await close();
    return value;
  };
  signIn('old', 'asha@example.com');
  replies[SAVE] = { status: 100, text: 'Please sign in' };
  await write('Ask about the new plant');
  await press('SAVE');
  await close();
  store.dispatch(doGuestLogin());
  expect(await reopened()).toBe('');
  // A guest is signed in at this point, so logging out leaves the writer's text alone.
  store.dispatch(doUserLogout());
  signIn('hers', 'ravi@example.com');
  expect(await reopened()).toBe('');
  store.dispatch(doGuestLogin());
  signIn('new', 'asha@example.com');
  expect(await reopened()).toBe('Ask about the new plant');

  // Now the writer himself logs out, and his text is gone even when he comes back with the same
  // email.
  store.dispatch(doUserLogout());
  signIn('newer', 'asha@example.com');
  expect(await reopened()).toBe('');
});
