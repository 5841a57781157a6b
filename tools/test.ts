// Everything that has to hold before a change lands, with a summary that a person can read.

import { findBrowser } from './browser.ts';
import { build } from './build.ts';
import { run } from './run.ts';

const steps: [string, () => Promise<number>][] = [
  ['Types, format, imports', () => run('npm', ['run', '--silent', 'check'])],
  ['Unit tests', () => run('jest', ['--silent'])],
  ['Practice server', () => run('node', ['--test', 'practice-server/**/*.test.ts'])],
  [
    'Journeys in a browser',
    async () => {
      // Where there is none, nobody waits for the build to hear of it.
      findBrowser();
      await build(['web'], 'dist/web');
      return run('playwright', ['test', '--config', 'tests/journeys/playwright.config.ts']);
    },
  ],
];

const results: { name: string; passed: boolean; seconds: number }[] = [];
for (const [name, step] of steps) {
  console.log(`\n== ${name}`);
  const begin = Date.now();
  const passed = await step().then(
    (code) => code === 0,
    (error: Error) => {
      console.error(error.message);
      return false;
    },
  );
  results.push({ name, passed, seconds: (Date.now() - begin) / 1000 });
}

console.log('\n== Summary');
for (const { name, passed, seconds } of results) {
  console.log(`${passed ? 'ok    ' : 'FAILED'}  ${name} (${seconds.toFixed(0)} s)`);
}
process.exitCode = results.every(({ passed }) => passed) ? 0 : 1;
