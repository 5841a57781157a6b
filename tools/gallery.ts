// Shows every widget in its states, outside the app.
import { GALLERY_PORT } from './ports.ts';
import { keepRunning, start } from './run.ts';

keepRunning(
  start('expo', ['start', '--web', '--offline', '--port', String(GALLERY_PORT)], {
    env: { APP_ENTRY: 'tests/gallery/index.tsx', BROWSER: 'none' },
  }),
);
console.log(`\n  Gallery: http://localhost:${GALLERY_PORT}\n`);
