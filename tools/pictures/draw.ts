// Draws every picture of the app and lays out its fonts, once after each install:
//   node tools/pictures/draw.ts
// What is up to date is left alone, so a run without changes takes no time worth speaking of.
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { Resvg } from '@resvg/resvg-js';
import { LOOKS, type Look } from './art.ts';
import { blinkingDot } from './blink.ts';
import { app, darkOnly, images, lightOnly, type Row, shared, themed } from './table.ts';

const root = path.resolve(import.meta.dirname, '../..');
const assets = path.join(root, 'src/assets');
/**
 * A JSON object from file name below src/assets to the mark it was last made with. It is what lets
 * a later run skip files and clear away old ones; deleting it makes the next run draw everything
 * again.
 */
const recordFile = path.join(assets, 'icons/.drawn.json');
const family = path.join(root, 'node_modules/@expo-google-fonts/figtree');

const FACES = {
  Regular: '400Regular/Figtree_400Regular.ttf',
  Medium: '500Medium/Figtree_500Medium.ttf',
  SemiBold: '600SemiBold/Figtree_600SemiBold.ttf',
  Bold: '700Bold/Figtree_700Bold.ttf',
};

/** Each file below src/assets with a mark of its content, and how to make it. */
const wanted = new Map<string, { mark: string; make: () => Buffer }>();

/**
 * Serves to notice changes: the parts are hashed in the order given, and the first 12 characters
 * of the result (72 bits) are plenty to tell two states of one file apart.
 */
const markOf = (...parts: (string | Buffer)[]) => {
  const hash = createHash('sha1');
  for (const part of parts) hash.update(part);
  return hash.digest('base64url').slice(0, 12);
};

/**
 * Fills the list without rendering. The costly work sits in the make functions, which the loop
 * further down calls for files that are out of date.
 */
function addPictures(folder: string, rows: Row[], look: Look, densities = [1, 2, 3]): void {
  for (const [file, art, size = 24] of rows) {
    const [width, height] = typeof size === 'number' ? [size, size] : size;
    // The size is written into the SVG text itself, so it also enters the mark: changing a row
    // from 20 to 24 points redraws it although the shapes stay the same.
    const drawn = art(look).replace('<svg ', `<svg width="${width}" height="${height}" `);
    for (const density of densities) {
      const name = `${folder}/${file}${density > 1 ? `@${density}x` : ''}.png`;
      // A Map would silently let the second row replace the first, so a repeated name stops the
      // run here, before anything is written.
      if (wanted.has(name)) throw new Error(`${name} stands twice in the table`);
      // System fonts stay off so that the result does not depend on the machine. Drawings with
      // text get the bold face and no other.
      const font = drawn.includes('<text')
        ? { fontFiles: [path.join(family, FACES.Bold)], loadSystemFonts: false }
        : { loadSystemFonts: false };
      // The mark covers the SVG text and the density, not the font file or the options of the
      // renderer. After a change to those, delete the record to have the pictures redrawn.
      wanted.set(name, {
        mark: markOf(drawn, String(density)),
        // Scaling goes by width and the height follows the drawing's proportions: a 20 point icon
        // comes out 20, 40 and 60 pixels wide.
        make: () =>
          new Resvg(drawn, { font, fitTo: { mode: 'width', value: width * density } })
            .render()
            .asPng(),
      });
    }
  }
}

// The same rows go through both looks; the colours differ in the SVG text, so each theme's file
// has a mark of its own.
addPictures('icons/light', [...themed, ...lightOnly], LOOKS.light);
addPictures('icons/dark', [...themed, ...darkOnly], LOOKS.dark);
addPictures('icons', shared, LOOKS.shared);
addPictures('imgs', images, LOOKS.shared);
addPictures('app', app, LOOKS.light, [1]);

/**
 * Called in each run for the mark, and once more if the file has to be written. It must give the
 * same bytes each time, or the file would count as changed on every run.
 */
const dot = () => blinkingDot(42, [18, 179, 107]);
wanted.set('imgs/blinking-green-circle.webp', { mark: markOf(dot()), make: dot });

for (const [face, file] of Object.entries(FACES)) {
  const name = `BasierCircle-${face}.ttf`;
  // A font placed in assets/fonts-own goes before the Figtree face of the same weight. The name
  // written is the same either way, so the app need not know which one it got.
  const own = path.join(root, 'assets/fonts-own', name);
  const source = existsSync(own) ? own : path.join(family, file);
  const font = readFileSync(source);
  wanted.set(`fonts/${name}`, { mark: markOf(font), make: () => font });
}

let record: Record<string, string> = {};
try {
  // A missing or unreadable record leaves the empty object in place: all files are made again, and
  // nothing is deleted, since old names are known from the record alone.
  record = JSON.parse(readFileSync(recordFile, 'utf8'));
} catch {}

/**
 * Names are brought to forward slashes because the keys of the wanted list use them; with the
 * backslashes of Windows no file below a folder would be found.
 */
const present = new Set(
  existsSync(assets)
    ? readdirSync(assets, { recursive: true }).map((name) => String(name).replaceAll('\\', '/'))
    : [],
);

let drawn = 0;
for (const [name, { mark, make }] of wanted) {
  // Both tests are needed: the mark notices a changed drawing, the look at the disk brings back a
  // file that somebody deleted.
  if (record[name] === mark && present.has(name)) continue;
  const file = path.join(assets, name);
  mkdirSync(path.dirname(file), { recursive: true });
  writeFileSync(file, make());
  drawn += 1;
}
// Goes by the record and not by the folder, so files put into src/assets by hand stay. A row that
// was removed or renamed loses its old files here.
for (const name of Object.keys(record)) {
  if (!wanted.has(name)) rmSync(path.join(assets, name), { force: true });
}
mkdirSync(path.dirname(recordFile), { recursive: true });
// Written last: if a drawing fails before this, the old record stays and the next run tries the
// unfinished files again.
writeFileSync(
  recordFile,
  JSON.stringify(Object.fromEntries([...wanted].map(([name, { mark }]) => [name, mark]))),
);
if (drawn > 0) console.log(`Pictures and fonts: ${drawn} of ${wanted.size} files written.`);
