import { type PushMessage, push } from '@/platform/push';
import { NotificationListener } from './NotificationListener';

test('follows a push message once, though an iPhone tells twice of the one that starts the app', async () => {
  const message = (messageId: string | undefined, screenRedirectUrl: string): PushMessage => ({
    messageId,
    data: { screenRedirectUrl },
  });
  let open: (message: PushMessage) => void = () => {};
  jest.spyOn(push, 'onOpened').mockImplementation((listener) => {
    open = listener;
    return () => {};
  });
  jest.spyOn(push, 'getInitial').mockResolvedValue(message('1', 'https://elsewhere.example/'));
  const onUrl = jest.fn();
  new NotificationListener(onUrl);
  open(message('1', 'https://elsewhere.example/'));
  await new Promise(setImmediate);
  expect(onUrl.mock.calls).toEqual([['https://elsewhere.example/']]);

  for (const id of ['2', undefined, undefined]) open(message(id, 'https://elsewhere.example/'));
  expect(onUrl).toHaveBeenCalledTimes(4);
});
