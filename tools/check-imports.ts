// Imports run one way: platform < core < ui < features < app. A feature reaches another one only
// through its index.ts. No file may need itself in a circle while it loads.
import { existsSync, readdirSync, readFileSync, statSync } from 'node:fs';
import path from 'node:path';

const root = path.resolve(import.meta.dirname, '..');
const src = path.join(root, 'src');
const LAYERS = ['platform', 'core', 'ui', 'features', 'app'];
const ENDINGS = ['', '.ts', '.tsx', '.web.ts', '.web.tsx', '/index.ts', '/index.tsx'];

interface Import {
  target: string;
  /** A type or a lazily loaded module does not load with its importer. */
  loads: boolean;
}

function filesBelow(folder: string): string[] {
  return readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const full = path.join(folder, entry.name);
    if (entry.isDirectory()) return entry.name === 'assets' ? [] : filesBelow(full);
    return /\.tsx?$/.test(entry.name) && !/\.test\.tsx?$/.test(entry.name) ? [full] : [];
  });
}

function resolve(from: string, name: string): string | undefined {
  const base = name.startsWith('@/')
    ? path.join(src, name.slice(2))
    : name.startsWith('.')
      ? path.resolve(path.dirname(from), name)
      : undefined;
  if (!base) return undefined;
  return ENDINGS.map((ending) => base + ending).find(
    (file) => existsSync(file) && statSync(file).isFile(),
  );
}

function importsOf(file: string): Import[] {
  const text = readFileSync(file, 'utf8').replace(/\/\*[\s\S]*?\*\//g, '');
  const found: Import[] = [];
  const add = (name: string, loads: boolean) => {
    const target = resolve(file, name);
    if (target?.startsWith(src) && /\.tsx?$/.test(target)) found.push({ target, loads });
  };
  for (const match of text.matchAll(
    /^\s*(?:import|export)\s+(type\s+)?([^;'"]*?)\s*(?:from\s*)?['"]([^'"]+)['"]/gm,
  )) {
    const names = match[2].match(/^\{([\s\S]*)\}$/)?.[1];
    const onlyTypes = names
      ?.split(',')
      .map((name) => name.trim())
      .filter(Boolean)
      .every((name) => name.startsWith('type '));
    add(match[3], !match[1] && !onlyTypes);
  }
  for (const match of text.matchAll(/\bimport\(\s*['"]([^'"]+)['"]\s*\)/g)) add(match[1], false);
  for (const match of text.matchAll(/\brequire\(\s*['"]([^'"]+)['"]\s*\)/g)) add(match[1], false);
  return found;
}

const short = (file: string) => path.relative(root, file);
const layerOf = (file: string) => LAYERS.indexOf(path.relative(src, file).split(path.sep)[0]);
const featureOf = (file: string) => path.relative(path.join(src, 'features'), file).split(path.sep);

const graph = new Map(filesBelow(src).map((file) => [file, importsOf(file)]));
const problems: string[] = [];

for (const [file, imports] of graph) {
  for (const { target } of imports) {
    if (layerOf(target) > layerOf(file)) {
      problems.push(`${short(file)} imports ${short(target)}: against the direction`);
    } else if (LAYERS[layerOf(file)] === 'features' && LAYERS[layerOf(target)] === 'features') {
      const [own] = featureOf(file);
      const [other, ...rest] = featureOf(target);
      if (own !== other && !/^index\.tsx?$/.test(rest.join('/'))) {
        problems.push(`${short(file)} imports ${short(target)}: go through ${other}/index.ts`);
      }
    }
  }
}

const done = new Set<string>();
function walk(file: string, trail: string[]): void {
  const at = trail.indexOf(file);
  if (at >= 0) {
    problems.push(`circle: ${[...trail.slice(at), file].map(short).join(' > ')}`);
    return;
  }
  if (done.has(file)) return;
  for (const { target, loads } of graph.get(file) ?? []) {
    if (loads) walk(target, [...trail, file]);
  }
  done.add(file);
}
for (const file of graph.keys()) walk(file, []);

if (problems.length > 0) {
  console.error(`Imports: ${problems.length} to mend\n  ${problems.join('\n  ')}`);
  process.exitCode = 1;
} else {
  console.log(`Imports: ${graph.size} files, all in one direction, no circle.`);
}
