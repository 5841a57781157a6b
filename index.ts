import { App } from '@/app/App';
import { wrapRoot } from '@/platform/crash';
import { push, registerBackgroundTask } from '@/platform/push';
import { registerApp } from '@/platform/register';

registerApp('solvantra_app', wrapRoot(App));

// The system may start the program without a screen to hand it a message; nobody needs it there.
registerBackgroundTask(async () => push.setBackgroundHandler(async () => {}));
