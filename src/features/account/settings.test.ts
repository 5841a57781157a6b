import { WEBVIEW_SERVER_URL } from '@/core/constants';
import { isDeletedPage } from './DeleteMyAccountScreen';
import { CONTACT_RULES, findMistake } from './formRules';
import { storedRows } from './storedRows';

test('the developers’ view of the storage shows no credential, at any depth', () => {
  const user = JSON.stringify({ token: 'secret-1', cookie: 'secret-2', email: 'a@b.in' });
  const app = JSON.stringify({
    appToken: null,
    firebase: { auth: { SolvantraAppToken: 'secret-3' } },
  });
  const rows = storedRows([
    ['solvantra', JSON.stringify({ user, app })],
    ['fcmToken', '"secret-4"'],
    ['recent_screeners', '[{"name":"Growth"}]'],
    ['nothing', 'null'],
  ]);
  expect(JSON.stringify(rows)).not.toContain('secret');
  expect(rows).toEqual([
    ['user', '{"token":"********","cookie":"********","email":"a@b.in"}'],
    ['app', '{"appToken":null,"firebase":{"auth":{"SolvantraAppToken":"********"}}}'],
    ['fcmToken', '********'],
    ['0', '{"name":"Growth"}'],
  ]);
});

test.each([
  ['accounts/account-successfully-deleted/', true],
  ['accounts/account-successfully-deleted/?lang=en', true],
  ['mapp/webview/accounts/delete-account/', false],
  ['mapp/webview/x/?next=/accounts/account-successfully-deleted/', false],
])('the page %s tells that the account is gone: %s', (path, isGone) => {
  expect(isDeletedPage(WEBVIEW_SERVER_URL + path)).toBe(isGone);
  expect(isDeletedPage(`https://example.net/${path}`)).toBe(false);
});

test.each([
  [{}, undefined],
  [{ Name: '' }, 'Please enter name'],
  [{ Name: ' ' }, undefined],
  [{ Message: '', Email: '' }, 'Please enter message'],
  [{ Email: 'asha' }, 'Please enter valid email'],
  [{ 'Contact Number': '' }, undefined],
  [{ 'Contact Number': '123456789' }, 'Please enter valid contact number'],
  [{ 'Contact Number': '12345e+789' }, 'Please enter valid contact number'],
])('feedback with %j: %s', (change, message) => {
  const form = { Name: 'Asha', Email: 'a@b.in', 'Contact Number': '9876543210', Message: 'Hello' };
  expect(findMistake({ ...form, ...change }, CONTACT_RULES)).toBe(message);
});
