// Starts the practice server and the app beside it, and ends both together.
import { APP_PORT, freePort, PRACTICE_PORT } from './ports.ts';
import { keepRunning, start } from './run.ts';

const practicePort = await freePort(PRACTICE_PORT);
const appPort = await freePort(APP_PORT);
if (practicePort !== PRACTICE_PORT || appPort !== APP_PORT) {
  console.error(`Port ${PRACTICE_PORT} or ${APP_PORT} is in use. These are free:
  PRACTICE_PORT=${practicePort} APP_PORT=${appPort} npm start`);
  process.exit(1);
}

keepRunning(
  start('node', ['practice-server/main.ts']),
  start('expo', ['start', '--web', '--offline', '--port', String(APP_PORT)], {
    // The code to scan would open an app that cannot show this one.
    env: { BROWSER: process.env.BROWSER ?? 'none', EXPO_NO_QR_CODE: '1' },
  }),
);

console.log(`\n  Solvantra: http://localhost:${APP_PORT}\n`);
