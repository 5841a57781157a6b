// Starts the practice server and the app beside it, and ends both together.
import { APP_PORT, PRACTICE_PORT, portIsFree } from './ports.ts';
import { keepRunning, start } from './run.ts';

for (const [port, name] of [
  [PRACTICE_PORT, 'PRACTICE_PORT'],
  [APP_PORT, 'APP_PORT'],
] as const) {
  if (!(await portIsFree(port))) {
    console.error(`Port ${port} is in use. Choose another one: ${name}=${port + 10} npm start`);
    process.exit(1);
  }
}

keepRunning(
  start('node', ['practice-server/main.ts']),
  start('expo', ['start', '--web', '--offline', '--port', String(APP_PORT)], {
    env: { BROWSER: process.env.BROWSER ?? 'none' },
  }),
);

console.log(`\n  Solvantra: http://localhost:${APP_PORT}\n`);
