// How pictures are drawn: a glyph of the icon package in one of a few manners, or shapes of our own.
import { readFileSync } from 'node:fs';
import path from 'node:path';

/** The colours of one theme; `shared` pictures stand on both backgrounds and avoid the extremes. */
export interface Look {
  name: 'light' | 'dark' | 'shared';
  ink: string;
  grey: string;
  paper: string;
  blue: string;
  green: string;
  red: string;
  yellow: string;
  orange: string;
  purple: string;
  pink: string;
  teal: string;
  white: string;
}

export type Tint = Exclude<keyof Look, 'name'>;
export type Art = (look: Look) => string;
/** The part of a glyph's 24 by 24 field that fills the picture: x, y, width, height. */
export type Box = [number, number, number, number];

export const LOOKS: Record<Look['name'], Look> = {
  light: {
    name: 'light',
    ink: '#1a1c3a',
    grey: '#8f9bb3',
    paper: '#ffffff',
    blue: '#006aff',
    green: '#00a25b',
    red: '#eb3b00',
    yellow: '#ffb800',
    orange: '#ff853c',
    purple: '#7a5cd6',
    pink: '#f3419e',
    teal: '#00a3b8',
    white: '#ffffff',
  },
  dark: {
    name: 'dark',
    ink: '#e9eaeb',
    grey: '#96989e',
    paper: '#2b2b2e',
    blue: '#00b1ea',
    green: '#64cc75',
    red: '#ff6c63',
    yellow: '#ffce4c',
    orange: '#ff9a5c',
    purple: '#a68cf0',
    pink: '#ff78bb',
    teal: '#3fd0d9',
    white: '#ffffff',
  },
  shared: {
    name: 'shared',
    ink: '#5b6b8c',
    grey: '#8f9bb3',
    paper: '#ffffff',
    blue: '#1f7fff',
    green: '#12b36b',
    red: '#f4512c',
    yellow: '#ffb800',
    orange: '#ff853c',
    purple: '#8b6ae6',
    pink: '#f3519e',
    teal: '#14b0c4',
    white: '#ffffff',
  },
};

const glyphs = path.resolve(import.meta.dirname, '../../node_modules/@mdi/svg/svg');
const paths = new Map<string, string | undefined>();

function outline(name: string): string | undefined {
  if (!paths.has(name)) {
    let found: string | undefined;
    try {
      found = readFileSync(path.join(glyphs, `${name}.svg`), 'utf8').match(/ d="([^"]+)"/)?.[1];
    } catch {}
    paths.set(name, found);
  }
  return paths.get(name);
}

export function mark(name: string, fill: string, more = ''): string {
  const d = outline(name);
  if (!d) throw new Error(`There is no glyph "${name}"`);
  return `<path d="${d}" fill="${fill}" ${more}/>`;
}

/** A glyph set into a larger drawing: its centre, its size and its colour. */
export const set = (name: string, x: number, y: number, size: number, fill: string) =>
  `<g transform="translate(${x - size / 2} ${y - size / 2}) scale(${size / 24})">${mark(name, fill)}</g>`;

export const svg = (box: Box, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${box.join(' ')}">${content}</svg>`;

const FIELD: Box = [0, 0, 24, 24];
/** For chevrons and arrows, which leave much of their field empty. */
export const TIGHT: Box = [5, 5, 14, 14];

export const plain =
  (name: string, tint: Tint, box: Box = FIELD): Art =>
  (look) =>
    svg(box, mark(name, look[tint]));

/** Two tones of one colour: the pale body under the strong line. */
export const dual =
  (name: string, tint: Tint): Art =>
  (look) => {
    const line = outline(`${name}-outline`) ? `${name}-outline` : undefined;
    const body = line
      ? mark(name, look[tint], 'opacity="0.28"')
      : `<circle cx="12" cy="12" r="11" fill="${look[tint]}" opacity="0.16"/>`;
    const over = line
      ? mark(line, look[tint])
      : `<g transform="translate(3 3) scale(0.75)">${mark(name, look[tint])}</g>`;
    return svg(FIELD, body + over);
  };

/** A glyph on a soft rounded tile, for menus. */
export const tile =
  (name: string, tint: Tint): Art =>
  (look) =>
    svg(
      FIELD,
      `<rect width="24" height="24" rx="7" fill="${look[tint]}" opacity="${look.name === 'dark' ? 0.22 : 0.14}"/>` +
        set(name, 12, 12, 15, look[tint]),
    );

/** A white glyph on a full disc. */
export const disc =
  (name: string, tint: Tint, mark: Tint = 'white'): Art =>
  (look) =>
    svg(
      FIELD,
      `<circle cx="12" cy="12" r="11" fill="${look[tint]}"/>${set(name, 12, 12, 15, look[mark])}`,
    );

export const text = (
  content: string,
  x: number,
  y: number,
  size: number,
  fill: string,
  anchor: 'start' | 'middle' = 'middle',
): string =>
  `<text x="${x}" y="${y}" font-family="Figtree" font-weight="700" font-size="${size}" fill="${fill}" text-anchor="${anchor}">${content}</text>`;
