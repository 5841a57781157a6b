import { ownDomains, readEnvironment, toSettings } from './settingsTable';

test('leads to the practice server when nothing is set', () => {
  const settings = toSettings(readEnvironment({ PRACTICE_PORT: '4800' }));
  expect(settings).toMatchObject({
    apiPostHost: 'http://localhost:4800',
    apiGetHost: 'http://127.0.0.1:4800',
    webRoot: 'http://localhost:4800/',
    sentryDsn: '',
  });
  expect(settings.facebook).toBeUndefined();
});

test('knows the domains that phones must not ask without encryption', () => {
  const domainsOf = (environment: Record<string, string>) =>
    ownDomains(toSettings(readEnvironment(environment)));
  expect(domainsOf({})).toEqual([]);
  const deployment = {
    API_POST_HOST: 'https://API.maker.example:8443',
    API_GET_HOST: 'https://api.maker.example',
    WEB_ROOT: 'https://www.maker.example/in/',
    IMAGE_HOST: 'https://192.168.1.20',
    ICON_HOST: 'http://icons.example',
    BASKET_ROOT: 'https://localhost/basket/',
  };
  expect(domainsOf(deployment)).toEqual(['api.maker.example', 'maker.example']);
});

test.each([
  [{ API_POST_HOST: 'https://api.example.com/' }, /API_POST_HOST is "https:.*without a closing/],
  [{ WEB_ROOT: 'https://www.example.com' }, /WEB_ROOT .* ends in "\/"/],
  [{ DEVICE_ID: '' }, /DEVICE_ID is missing/],
  [{ PRACTICE_PORT: '99999' }, /PRACTICE_PORT/],
  [{ FACEBOOK_APP_ID: '12345' }, /FACEBOOK_CLIENT_TOKEN is missing/],
])('names what is wrong in %j', (environment, sentence) => {
  expect(() => readEnvironment(environment)).toThrow(sentence);
});

test('names every problem at once', () => {
  expect(() => readEnvironment({ API_GET_HOST: 'x', ICON_HOST: 'y' })).toThrow(
    /API_GET_HOST[\s\S]*ICON_HOST/,
  );
});
