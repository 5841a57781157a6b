// Shows every widget in its states, outside the app: http://localhost:8082
import { start } from './run.ts';

start('expo', ['start', '--web', '--offline', '--port', process.env.GALLERY_PORT ?? '8082'], {
  env: { APP_ENTRY: 'tests/gallery/index.tsx', BROWSER: 'none' },
});
