import { addressAlong, addressBelow } from './pageAddress';

const ROOT = 'https://example.test/page/';

test.each([
  // Ordinary values stay letter for letter.
  [[500, 'M&M', 'Asha Rao+Söhne, Ltd.'], '500/M&M/Asha Rao+Söhne, Ltd./'],
  [['Asha%20Rao', '100%'], 'Asha%20Rao/100%25/'],
  [['../../accounts/delete?now=1#x'], '..%2F..%2Faccounts%2Fdelete%3Fnow=1%23x/'],
  [['a\\..\\b', '.\n.'], 'a%5C..%5Cb/.%0A./'],
  [['..', '.', '%2E%2e', '.%2e', undefined, null, ''], '///////'],
])('%j each become one part of the path', (values, path) => {
  const address = addressBelow(ROOT, ...values);
  expect(address).toBe(ROOT + path);
  expect(new URL(address).pathname.split('/')).toHaveLength(values.length + 3);
});

test('texts with slashes lead on, but neither up nor out of the path', () => {
  expect(addressAlong(ROOT, 'oi-gainers', undefined, '', '24-dec/NIFTY')).toBe(
    `${ROOT}oi-gainers/24-dec/NIFTY/`,
  );
  expect(addressAlong(ROOT, '/../%2e%2e/accounts/./delete?a=1')).toBe(
    `${ROOT}accounts/delete%3Fa=1/`,
  );
  expect(addressAlong(ROOT)).toBe(ROOT);
});
