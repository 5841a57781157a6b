// Builds the app: `npm run build` for the browser, `npm run build -- android ios` for phones.
import { readFileSync, statSync } from 'node:fs';
import path from 'node:path';
import { gzipSync } from 'node:zlib';
import { root, run } from './run.ts';

/**
 * The start bundle of an empty app with the same toolkit, navigation and store (tests/empty),
 * minified, in bytes. The app's own start bundle stays below 1.5 times of it.
 */
const EMPTY_APP_BYTES = 836_611;

/** What the first page loads: the scripts that index.html names. */
export function startBundle(folder: string): { bytes: number; packed: number } {
  const page = readFileSync(path.join(folder, 'index.html'), 'utf8');
  const files = [...page.matchAll(/<script[^>]+src="\/?([^"]+\.js)"/g)].map((match) =>
    path.join(folder, match[1]),
  );
  return files.reduce(
    (sum, file) => ({
      bytes: sum.bytes + statSync(file).size,
      packed: sum.packed + gzipSync(readFileSync(file)).length,
    }),
    { bytes: 0, packed: 0 },
  );
}

export async function build(platforms: string[], folder: string, entry?: string): Promise<void> {
  const args = [
    'export',
    '--output-dir',
    folder,
    ...platforms.flatMap((name) => ['--platform', name]),
  ];
  // The bundler's cache does not know of the other first file.
  const code = await run('expo', entry ? [...args, '--clear'] : args, {
    env: entry ? { APP_ENTRY: entry } : {},
  });
  if (code !== 0) throw new Error(`The build of ${folder} failed.`);
}

if (import.meta.main) {
  const platforms = process.argv.slice(2);
  if (platforms.length > 0) {
    await build(platforms, 'dist/phone');
  } else {
    await build(['web'], 'dist/web');
    const { bytes, packed } = startBundle(path.join(root, 'dist/web'));
    const kB = (value: number) => `${Math.round(value / 1000)} kB`;
    const share = `, ${(bytes / EMPTY_APP_BYTES).toFixed(2)} times an empty app`;
    console.log(`\nStart bundle: ${kB(bytes)} (${kB(packed)} packed)${share}.`);
  }
}
