/*
 * Checks that DeleteOnce keeps to one request per path while an earlier answer is awaited, even
 * when the question was mounted anew.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { asked, pass, replies, serve } from '@/core/testServer';
import { DeleteOnce } from './DeleteOnce';

jest.mock('@/platform/http', () => ({ sendHttp: jest.fn() }));

const confirm = () => fireEvent.press(screen.getByText('Yes, delete'));
const draw = async () => {
  const drawn = await render(
    <DeleteOnce canRetry deletingWhat="Watchlist" path="delete/" onCancel={() => {}} />,
  );
  // The second tap of two on what has led here.
  await confirm();
  await pass(500);
  return drawn;
};

test('a question that is asked anew shows the deletion until its answer, and sends none', async () => {
  serve();
  // The first tap that counts comes 500 ms before the second question does, so this answer is
  // still out then.
  replies['delete/'] = { status: 1, text: 'Busy', ms: 5000 };
  const first = await draw();
  expect(asked).toHaveLength(0);
  await confirm();
  await first.unmount();
  await draw();
  await confirm();
  expect(screen.getByLabelText('Loading')).toBeOnTheScreen();
  expect(asked).toHaveLength(1);
  await pass(5000);
  expect(screen.queryByLabelText('Loading')).toBeNull();
  // The refused tap did not take this question's lock, since isChanging is checked before it.
  await confirm();
  expect(asked).toHaveLength(2);
  await pass(5000);
});
