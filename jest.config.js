const preset = require('jest-expo/ios/jest-preset');

/** Packages whose phone build is written in a form that only the bundler reads. */
const [packages, ...patterns] = preset.transformIgnorePatterns;

module.exports = {
  preset: 'jest-expo/ios',
  roots: ['<rootDir>/src'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  transformIgnorePatterns: [packages.replace('(?!', '(?!react-redux/|'), ...patterns],
  setupFiles: ['<rootDir>/tests/setup.ts'],
};
