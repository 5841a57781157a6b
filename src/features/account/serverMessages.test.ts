import { RETRY, readLoginMessage, readSignUpFailure, WRONG_PASSWORD } from './serverMessages';

test.each([
  ["{u'non_field_errors': [u'Unable to log in.']}", 'Unable to log in.'],
  [
    "{'non_field_errors': ['Your account is unused.', 'Sign up.']}",
    'Your account is unused. Sign up.',
  ],
  [`{u'non_field_errors': [u"You can't use \\"this\\" menu"]}`, `You can't use "this" menu`],
  [
    "{u'non_field_errors': u'Say \"hello\" to your user\\'s guru'}",
    `Say "hello" to your user's guru`,
  ],
  ['{"non_field_errors": ["Too many attempts"]}', 'Too many attempts'],
  ["{u'email': [u'Unknown']}", WRONG_PASSWORD],
  ["{u'non_field_errors': []}", WRONG_PASSWORD],
  ['Maintenance until noon', WRONG_PASSWORD],
  ['null', WRONG_PASSWORD],
])('a refused sign-in with %s reads "%s"', (message, text) => {
  expect(readLoginMessage(message)).toBe(text);
});

test.each([
  ['{"email":["Already registered.","Second"],"password1":["Short"]}', 'Already registered.'],
  ['{"email":"Already registered."}', 'Already registered.'],
  ['Too many accounts', 'Too many accounts'],
  ['{}', RETRY],
  ['{"email":[]}', RETRY],
  ['failed', RETRY],
  ['', RETRY],
  [undefined, RETRY],
])('a refused sign-up with %s reads "%s"', (description, text) => {
  expect(readSignUpFailure(description)).toBe(text);
});
