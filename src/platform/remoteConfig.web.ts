export { practiceConfig as remoteConfig } from './practiceConfig';
