const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const { readEnvironment } = require('./src/platform/settingsTable.ts');

const config = getDefaultConfig(__dirname);

// The settings are written into the bundle, so code prepared for others must not be used again.
config.cacheVersion = JSON.stringify(readEnvironment(process.env));

// The toolkit's own place serves all projects and users of a machine, and its first user locks out the rest.
const cache = path.resolve(__dirname, 'node_modules/.cache/metro');
config.cacheStores = ({ FileStore }) => [new FileStore({ root: cache })];

// The gallery is a page of its own: the same bundler with another first file.
if (process.env.APP_ENTRY) {
  const entry = path.resolve(__dirname, process.env.APP_ENTRY);
  const own = path.resolve(__dirname, 'index.ts');
  const next = config.resolver.resolveRequest;
  config.resolver.resolveRequest = (context, name, platform) => {
    const found = (next ?? context.resolveRequest)(context, name, platform);
    return found.type === 'sourceFile' && found.filePath === own
      ? { type: 'sourceFile', filePath: entry }
      : found;
  };
}

module.exports = config;
