/*
 * Runs `sendHttp` against a mocked `fetch` and checks which `leadsTo` it derives from status,
 * response type and location, and that the manual option reaches `fetch`.
 */
import { sendHttp } from './http';

const ASKED = 'https://own.example/report/7/';

test.each([
  ['another site', { status: 302 }, 'https://elsewhere.example/a', 'https://elsewhere.example/a'],
  ['a place on the same site', { status: 301 }, '/files/7', 'https://own.example/files/7'],
  ['what a browser hides', { status: 0, type: 'opaqueredirect' }, null, ASKED],
  ['nowhere', { status: 200 }, '/files/7', undefined],
])('tells that an answer leads to %s', async (_where, response, location, leadsTo) => {
  // Gives the location for whatever header is asked, so the last row shows that a location with
  // status 200 leads nowhere.
  const headers = { get: () => location };
  const fetchMock = jest.fn(async (_url: string, _options: object) => ({ ...response, headers }));
  jest.spyOn(globalThis, 'fetch').mockImplementation(fetchMock as unknown as typeof fetch);
  expect((await sendHttp(ASKED, { redirect: 'manual' })).leadsTo).toBe(leadsTo);
  expect(fetchMock.mock.calls[0][1]).toMatchObject({ redirect: 'manual' });
});
