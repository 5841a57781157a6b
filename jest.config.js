// Some containers say "production", where the toolkit leaves out what the tests look at.
process.env.NODE_ENV = 'test';

/** Half of the users hold an Android phone, the others an iPhone: the tests run as both. */
const projects = ['ios', 'android'].map((system) => {
  const preset = require(`jest-expo/${system}/jest-preset`);
  // Packages whose phone build is written in a form that only the bundler reads.
  const [packages, ...patterns] = preset.transformIgnorePatterns;
  return {
    preset: `jest-expo/${system}`,
    roots: ['<rootDir>/src'],
    moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
    transformIgnorePatterns: [packages.replace('(?!', '(?!react-redux/|'), ...patterns],
    setupFiles: ['<rootDir>/tests/setup.ts'],
  };
});

// A busy machine takes its time.
module.exports = { projects, testTimeout: 30_000 };
