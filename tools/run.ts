import { type ChildProcess, type SpawnOptions, spawn } from 'node:child_process';
import path from 'node:path';

export const root = path.resolve(import.meta.dirname, '..');

/** The toolkit looks nothing up and reports nothing: everything works without a network. */
const OFFLINE = { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', EXPO_NO_GIT_STATUS: '1' };

interface Options extends Omit<SpawnOptions, 'env'> {
  env?: Record<string, string | undefined>;
}

const children = new Set<ChildProcess>();
/** What the tool ends with. Those that are ended along with it have codes of their own. */
let lastCode: number | undefined;

/** Ends the tool after all that it has started: the browser tests take down servers of their own. */
function end(code: number): void {
  lastCode ??= code;
  if (children.size === 0) process.exit(lastCode);
  for (const child of children) {
    child.once('exit', () => children.size === 0 && process.exit(lastCode));
    child.kill('SIGINT');
  }
}

const INTERRUPTED = 130;
const interrupt = () => end(Number(process.exitCode ?? INTERRUPTED));
// npm passes on a Ctrl-C that the terminal has sent already, so each may come twice.
process.on('SIGINT', interrupt);
process.on('SIGTERM', interrupt);

// An npm that is killed tells nobody.
const parent = process.ppid;
const watch = setInterval(() => {
  if (!process.env.npm_lifecycle_event || process.ppid === parent) return;
  clearInterval(watch);
  interrupt();
}, 500).unref();

process.once('exit', () => {
  for (const child of children) child.kill();
});

/** Servers run until one of them ends or somebody ends the tool, and then end together. */
export function keepRunning(...servers: ChildProcess[]): void {
  process.exitCode = 0;
  for (const server of servers) server.once('exit', (code) => end(code ?? 0));
}

/** What is started here never outlives the tool. */
export function start(command: string, args: string[], options: Options = {}): ChildProcess {
  const bin = path.join(root, 'node_modules', '.bin');
  const child = spawn(command, args, {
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
  children.add(child);
  child.once('exit', () => children.delete(child));
  child.once('error', () => children.delete(child));
  return child;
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
