import type { ExpoConfig } from 'expo/config';

const config: ExpoConfig = {
  name: 'Solvantra',
  slug: 'solvantra',
  scheme: 'app',
  platforms: ['ios', 'android', 'web'],
  web: { bundler: 'metro', output: 'single' },
};

export default config;
