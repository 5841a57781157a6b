import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process';
import path from 'node:path';

export const root = path.resolve(import.meta.dirname, '..');

/** The toolkit looks nothing up and reports nothing: everything works without a network. */
const OFFLINE = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_GIT_STATUS: '1' };

interface Options extends Omit<SpawnOptions, 'env'> {
  env?: Record<string, string | undefined>;
}

export function start(command: string, args: string[], options: Options = {}): ChildProcess {
  const bin = path.join(root, 'node_modules', '.bin');
  return spawn(command, args, {
    cwd: root,
    stdio: 'inherit',
    ...options,
    env: {
      ...process.env,
      ...OFFLINE,
      PATH: `${bin}${path.delimiter}${process.env.PATH}`,
      ...options.env,
    },
  });
}

export function run(command: string, args: string[], options: Options = {}): Promise<number> {
  return new Promise((resolve) => {
    const child = start(command, args, options);
    child.once('error', (error) => {
      console.error(error.message);
      resolve(1);
    });
    child.once('exit', (code) => resolve(code ?? 1));
  });
}
