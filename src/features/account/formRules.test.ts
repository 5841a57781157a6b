import { findMistake, LOGIN_RULES, SIGN_UP_RULES, withoutBlanks } from './formRules';

const SHORT = 'Password must be at least 6 alphanumeric';

test.each([
  ['', '', 'Please enter email'],
  ['reader@', 'secret', 'Please enter valid email'],
  ['reader@mail.in', '', 'Please enter password'],
  ['reader@mail.in', '12345', SHORT],
  ['reader@mail.in', '------', undefined],
])('signing in as "%s" with "%s": %s', (email, password, mistake) => {
  expect(findMistake({ email, password }, LOGIN_RULES)).toBe(mistake);
});

test.each([
  ['12345', '', SHORT],
  ['secret', '', 'Please re-enter password'],
  ['secret', 'secre', SHORT],
  ['secret', 'Secret', 'Password not matching'],
  ['secret', 'secret', undefined],
])('signing up with "%s" and "%s": %s', (password, passwordConfirm, mistake) => {
  const fields = { email: 'reader@mail.in', password, passwordConfirm };
  expect(findMistake(fields, SIGN_UP_RULES)).toBe(mistake);
});

test('an address pasted with blanks around and in it loses them all', () => {
  expect(withoutBlanks(' reader @mail.in\u00a0')).toBe('reader@mail.in');
});
