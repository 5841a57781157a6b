// Drawings of our own: the product's marks, badges, scales and the illustrations of empty screens.
import { type Art, type Look, set, svg, type Tint, text } from './art.ts';

/**
 * This helper and the two after it return pieces of SVG, not whole pictures. Pieces are joined as
 * text, and what comes later lies on top. The last parameter is pasted in as further attributes,
 * so it must be valid SVG as it stands.
 */
const round = (x: number, y: number, w: number, h: number, r: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`;
const dot = (x: number, y: number, r: number, fill: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`;
/**
 * The gauge replaces the text stroke-linecap="round" in what this returns. Change its spelling
 * here and the gauge's fields silently keep their round ends.
 */
const line = (d: string, stroke: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;

// The product's mark: a sun over three rising columns.

const SUNRISE =
  '<linearGradient id="sea" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#2b8cff"/><stop offset="1" stop-color="#0a45c9"/></linearGradient>';

/**
 * All three stand on y 78 (56 + 22, 44 + 34, 30 + 48). The opacity rises with the height, which
 * keeps the columns distinct even where the whole mark has a single colour.
 */
const columns = (fill: string) =>
  round(22, 56, 14, 22, 4, fill, 'opacity="0.65"') +
  round(43, 44, 14, 34, 4, fill, 'opacity="0.82"') +
  round(64, 30, 14, 48, 4, fill);

/**
 * Has no ground of its own: the white columns need a coloured one behind them, either the gradient
 * or the background the system supplies.
 */
const symbol = columns('#ffffff') + dot(32, 32, 11, '#ffc53d');

/**
 * Brings its gradient along, so it can be put into any drawing that has no other element with the
 * id "sea". It fills a square of 100 units.
 */
const badge = `<defs>${SUNRISE}</defs>${round(0, 0, 100, 100, 24, 'url(#sea)')}${symbol}`;

export const logo: Art = () => svg([0, 0, 100, 100], badge);

/** Drawn to the edges: the system cuts the corners itself. */
export const appIcon: Art = () =>
  svg([0, 0, 100, 100], `<defs>${SUNRISE}</defs>${round(0, 0, 100, 100, 0, 'url(#sea)')}${symbol}`);

/** Android shows the middle two thirds and lays them over the background colour. */
export const adaptiveIcon: Art = () => svg([-35, -35, 170, 170], symbol);

/**
 * Android takes just the transparency of this icon and colours it itself, hence the white sun. The
 * view is cut to 14 to 86 because the mark spans 21 to 78; that leaves 7 to 8 units of margin and
 * a larger mark at small sizes.
 */
export const notificationIcon: Art = () =>
  svg([14, 14, 72, 72], columns('#ffffff') + dot(32, 32, 11, '#ffffff'));

/**
 * Ten units of air on each side, so the badge takes 100 of 120 units, five sixths of the width.
 */
export const splashIcon: Art = () => svg([-10, -10, 120, 120], badge);

/**
 * The badge of 100 units shrinks to 28, the full height of the picture, and the name starts 6
 * units to its right.
 */
export const fullLogo: Art = (look) =>
  svg(
    [0, 0, 132, 28],
    `<g transform="scale(0.28)">${badge}</g>${text('Solvantra', 34, 21.5, 21, look.blue, 'start')}`,
  );

/**
 * The colours are fixed and the look is ignored, so the logo is the same wherever it is drawn.
 */
export const googleLogo: Art = () =>
  svg(
    [0, 0, 24, 24],
    '<path fill="#4285f4" d="M22.5 12.25c0-.78-.07-1.53-.2-2.25H12v4.26h5.9a5.04 5.04 0 0 1-2.2 3.31v2.77h3.56c2.08-1.92 3.24-4.74 3.24-8.09z"/>' +
      '<path fill="#34a853" d="M12 23c2.97 0 5.46-.98 7.28-2.66l-3.56-2.77c-.99.66-2.25 1.06-3.72 1.06-2.86 0-5.29-1.93-6.16-4.53H2.18v2.84A11 11 0 0 0 12 23z"/>' +
      '<path fill="#fbbc05" d="M5.84 14.1a6.6 6.6 0 0 1 0-4.2V7.06H2.18a11 11 0 0 0 0 9.88z"/>' +
      '<path fill="#ea4335" d="M12 5.38c1.62 0 3.06.56 4.2 1.64l3.16-3.16A11 11 0 0 0 2.18 7.06L5.84 9.9C6.71 7.31 9.14 5.38 12 5.38z"/>',
  );

// Marks and badges

/** A triangle that fills its picture, for changes up and down. */
export const triangle =
  (direction: 'up' | 'down', tint: Tint): Art =>
  (look) => {
    // The second path is the first one mirrored at the middle (y becomes 12 - y), so both
    // directions have the same size and sit equally far from the edge.
    const d = direction === 'up' ? 'M6 2 L10.5 9.5 H1.5 Z' : 'M6 10 L1.5 2.5 H10.5 Z';
    // The stroke in the fill's colour rounds the corners and adds 0.7 units around the shape: the
    // base from 1.5 to 10.5 reaches from 0.8 to 11.2, still inside the 12 units.
    return svg(
      [0, 0, 12, 12],
      `<path d="${d}" fill="${look[tint]}" stroke="${look[tint]}" stroke-width="1.4" stroke-linejoin="round"/>`,
    );
  };

/** A full-length arrow that points down. */
export const longArrow: Art = (look) =>
  svg([0, 0, 12, 16], line('M6 1.5 V14 M1.8 9.8 L6 14 L10.2 9.8', look.blue, 2));

/**
 * A radius of half the height makes the ends full half circles. Exchanging the two tints gives the
 * inverted badge, as the table does with blue and white.
 */
export const newBadge =
  (back: Tint, front: Tint): Art =>
  (look) =>
    svg([0, 0, 30, 14], round(0, 0, 30, 14, 7, look[back]) + text('NEW', 15, 10.4, 9, look[front]));

/** A label whose left edge is notched; white text stands on it. */
export const tag =
  (tint: Tint): Art =>
  (look) =>
    svg(
      [0, 0, 80, 24],
      `<path d="M0 0 H77 a3 3 0 0 1 3 3 V21 a3 3 0 0 1 -3 3 H0 L7 12 Z" fill="${look[tint]}"/>`,
    );

/**
 * The pale disc touches the edges of the picture, so the row's size is the size of the halo; the
 * solid point is a little less than half as wide.
 */
export const bullet: Art = (look) =>
  svg(
    [0, 0, 11, 11],
    dot(5.5, 5.5, 5.5, look.blue, 'opacity="0.2"') + dot(5.5, 5.5, 2.6, look.blue),
  );

/**
 * Without any shape the result is one transparent point.
 */
export const pixel: Art = () => svg([0, 0, 1, 1], '');

/**
 * Both strokes belong to one path on purpose. The gradient is measured on the box around the
 * shape, and a single straight line has a box without width or height, on which SVG paints no
 * gradient at all.
 */
export const gradientPlus: Art = () =>
  svg(
    [0, 0, 24, 24],
    '<defs><linearGradient id="a" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#23b5ff"/><stop offset="1" stop-color="#4a5cff"/></linearGradient></defs>' +
      '<path d="M12 4.5 V19.5 M4.5 12 H19.5" stroke="url(#a)" stroke-width="3" stroke-linecap="round" fill="none"/>',
  );

/** The title of the forecast cards. */
export const forecaster: Art = (look) =>
  svg(
    [0, 0, 104, 18],
    set('chart-timeline-variant', 9, 9, 18, look.blue) +
      text('Forecaster', 22, 14, 15, look.ink, 'start'),
  );

// Scales

/** Three zones from bad to good, with ticks. */
export const scale: Art = (look) => {
  // Nine ticks cut the 320 units into ten equal fields, at 32, 64 and so on to 288; the two ends
  // get none. Half a unit is taken off so that each tick, one unit wide, is centred on its place.
  const ticks = Array.from({ length: 9 }, (_, i) =>
    round(32 * (i + 1) - 0.5, 4, 1, 8, 0.5, look.white, 'opacity="0.7"'),
  ).join('');
  // A gradient without coordinates runs from left to right, which puts yellow exactly at 160. The
  // bar is 8 units high with 4 above and below, and the ticks come after it so as to lie on top.
  return svg(
    [0, 0, 320, 16],
    `<defs><linearGradient id="z"><stop offset="0" stop-color="${look.red}"/><stop offset="0.5" stop-color="${look.yellow}"/><stop offset="1" stop-color="${look.green}"/></linearGradient></defs>` +
      round(0, 4, 320, 8, 4, 'url(#z)') +
      ticks,
  );
};

export const pointer: Art = (look) =>
  svg([0, 0, 16, 16], dot(8, 8, 7, look.blue) + dot(8, 8, 3.2, look.white));

/** A gauge of five fields with its needle on one of them, 0 the lowest. */
export const gauge =
  (level: number): Art =>
  (look) => {
    // From the lowest level to the highest, left to right. The number of tints must match the
    // division of the half circle below.
    const tints = [look.green, '#8ccf4d', look.yellow, look.orange, look.red];
    // A point on a circle around (30, 30), with the angle counted from the left over the top to
    // the right. For a radius of 24, angle 0 gives "6.00 30.00", a quarter turn "30.00 6.00" and a
    // half turn "54.00 30.00".
    const at = (angle: number, r: number) =>
      `${(30 - r * Math.cos(angle)).toFixed(2)} ${(30 - r * Math.sin(angle)).toFixed(2)}`;
    // A fifth of the half circle, 36 degrees.
    const field = Math.PI / 5;
    // Each arc gives up 0.05 radians at both ends, which leaves gaps of about 2.4 units between
    // neighbours. Round ends would reach 4 units past each arc at this width and close the gaps,
    // so they are changed to flat ones.
    const fields = tints.map((tint, i) =>
      line(
        `M${at(i * field + 0.05, 24)} A24 24 0 0 1 ${at((i + 1) * field - 0.05, 24)}`,
        tint,
        8,
      ).replace('stroke-linecap="round"', 'stroke-linecap="butt"'),
    );
    // Half a field is added to point at the middle of it: level 0 stands at 18 degrees, level 2
    // straight up, level 4 at 162 degrees. Levels beyond 0 to 4 would point outside the fields.
    const needle = (level + 0.5) * field;
    // The needle ends at 17, short of the ring, whose inner edge lies at 20. The hub comes last
    // and covers the needle's foot.
    return svg(
      [0, 0, 60, 36],
      fields.join('') + line(`M30 30 L${at(needle, 17)}`, look.ink, 3) + dot(30, 30, 3.6, look.ink),
    );
  };

// Illustrations: a soft field, a card with something on it, and a large mark before it.

const CARDS: Record<string, (look: Look) => string> = {
  // Each card is drawn from its own origin in a space of about 78 by 56 units, which the stage
  // then moves onto the paper. A new card has to keep to that space or it runs over the paper's
  // margin.
  line: (look) =>
    line('M0 44 L14 34 L26 39 L42 20 L56 27 L78 6', look.blue, 3) +
    line('M0 54 H78', look.grey, 1.5, 'opacity="0.35"'),
  averages: (look) =>
    line('M0 46 C18 44 26 20 44 24 S66 22 78 6', look.blue, 3) +
    line('M0 34 C20 32 40 34 78 20', look.orange, 3),
  // Bars stand on y 56, so y is 56 less the height: the last one, 52 high, starts at y 4. Steps of
  // 13.5 with a width of 9 end at 76.5, inside the card's width.
  bars: (look) =>
    [18, 30, 24, 42, 34, 52]
      .map((h, i) => round(i * 13.5, 56 - h, 9, h, 2.5, i % 2 ? look.green : look.blue))
      .join(''),
  // Each row holds the top of the body, its height, and 1 for a rising candle or 0 for a falling
  // one. The video background hands in a look with just green and red, so no other colour may be
  // read in here.
  candles: (look) =>
    [
      [30, 18, 0],
      [20, 22, 1],
      [26, 16, 0],
      [10, 24, 1],
      [4, 18, 1],
    ]
      .map(([y, h, up], i) => {
        const tint = up ? look.green : look.red;
        // The wick comes first and the body covers its middle. It runs 5 units past both ends: the
        // first candle has its body from 30 to 48 and its wick from 25 to 53, both centred on x 6.
        return (
          line(`M${6 + i * 16} ${y - 5} V${y + h + 5}`, tint, 1.6) +
          round(2 + i * 16, y, 8, h, 2, tint)
        );
      })
      .join(''),
  // Rows are 20 units apart. The colour is picked by row number, so a fourth row would need a
  // fourth colour.
  list: (look) =>
    [0, 1, 2]
      .map(
        (i) =>
          dot(6, 8 + i * 20, 6, [look.blue, look.green, look.orange][i]) +
          round(18, 3 + i * 20, 40, 4, 2, look.grey, 'opacity="0.7"') +
          round(18, 10 + i * 20, 26, 4, 2, look.grey, 'opacity="0.35"'),
      )
      .join(''),
  // The circle measures about 126 units around (2 × π × 20), so a gap of 126 lets each dash show
  // once. Green covers the first 38, the offset of -38 starts yellow's 22 where green ends, and
  // the full blue ring beneath shows through for the remaining 66 or so.
  donut: (look) =>
    `<g fill="none" stroke-width="11"><circle cx="26" cy="28" r="20" stroke="${look.blue}"/>` +
    `<circle cx="26" cy="28" r="20" stroke="${look.green}" stroke-dasharray="38 126"/>` +
    `<circle cx="26" cy="28" r="20" stroke="${look.yellow}" stroke-dasharray="22 126" stroke-dashoffset="-38"/></g>` +
    [0, 1, 2].map((i) => round(58, 10 + i * 14, 20, 4, 2, look.grey, 'opacity="0.5"')).join(''),
  // Lines that get shorter, 78, 62 and 46 units, in a faint grey: a list without content.
  empty: (look) =>
    [0, 1, 2]
      .map((i) => round(0, 6 + i * 18, 78 - i * 16, 6, 3, look.grey, 'opacity="0.3"'))
      .join(''),
};

/**
 * Has to be kept in step with the keys of CARDS by hand. Those are typed as plain strings, so the
 * compiler does not notice a name that stands here without a drawing; it would fail when the
 * picture is made.
 */
export type Card = 'line' | 'averages' | 'bars' | 'candles' | 'list' | 'donut' | 'empty';

/**
 * Returns a piece instead of a whole picture, because it is used both at its own size and,
 * enlarged, inside the wider welcome scene. It is laid out for 200 by 150 units.
 */
function stage(look: Look, card: Card, glyph: string, tint: Tint): string {
  const body = look[tint];
  // The order is from back to front: field, shadow, loose dots, card, glyph. The grey rectangle
  // reaches one unit beyond the paper and so becomes its border; the paper-coloured disc reaches 3
  // units beyond the tinted one and cuts the mark off from the card.
  return (
    `<ellipse cx="100" cy="82" rx="92" ry="62" fill="${body}" opacity="0.1"/>` +
    `<ellipse cx="100" cy="140" rx="62" ry="5" fill="${body}" opacity="0.16"/>` +
    dot(22, 46, 4, look.yellow, 'opacity="0.8"') +
    dot(180, 58, 5, look.green, 'opacity="0.7"') +
    dot(168, 28, 3, body, 'opacity="0.6"') +
    round(46, 28, 108, 88, 12, look.grey, 'opacity="0.25"') +
    round(47, 29, 106, 86, 11, look.paper) +
    `<g transform="translate(61 44)">${CARDS[card](look)}</g>` +
    dot(146, 108, 24, look.paper) +
    dot(146, 108, 21, body) +
    set(glyph, 146, 108, 25, look.white)
  );
}

/**
 * The picture is 4 to 3, so sizes in the table should keep that ratio, as 120 by 90 does.
 */
export const scene =
  (card: Card, glyph: string, tint: Tint): Art =>
  (look) =>
    svg([0, 0, 200, 150], stage(look, card, glyph, tint));

/** One quiet glyph, for pictures that say that there is nothing. */
export const quiet =
  (glyph: string, tint: Tint = 'grey'): Art =>
  (look) =>
    svg(
      [0, 0, 120, 120],
      dot(60, 60, 56, look[tint], 'opacity="0.12"') +
        dot(60, 60, 40, look[tint], 'opacity="0.14"') +
        set(glyph, 60, 60, 52, look[tint]),
    );

/** A wider scene with labelled cards, for the first pages a person sees. */
export const welcome =
  (card: Card, glyph: string, tint: Tint, labels: [string, Tint][]): Art =>
  (look) =>
    svg(
      [0, 0, 300, 240],
      `<g transform="translate(15 -2) scale(1.35)">${stage(look, card, glyph, tint)}</g>` +
        labels
          .map(([label, hue], i) => {
            // Labels are 88 wide with 6 between them: they start at 12, 106 and 200, and the third
            // ends at 288, leaving the same 12 units on the right. There is room for three; a
            // fourth would start at 294 and be cut off.
            const x = 12 + i * 94;
            // The solid paper under the pale tint keeps the label's colour independent of the
            // app's background. The text is placed at x + 44, the middle of the label.
            return (
              round(x, 204, 88, 28, 14, look.paper) +
              round(x, 204, 88, 28, 14, look[hue], 'opacity="0.16"') +
              text(label, x + 44, 222, 12, look[hue])
            );
          })
          .join(''),
    );

/**
 * Uses fixed colours, as the picture is drawn once for both themes. The object passed as a look
 * holds just the two colours that the candles read; another card in its place could find its
 * colours undefined, and the cast would hide that from the compiler.
 */
export const videoBackground: Art = () =>
  svg(
    [0, 0, 140, 78],
    '<defs><linearGradient id="v" x1="0" y1="0" x2="1" y2="1"><stop offset="0" stop-color="#2c3e6b"/><stop offset="1" stop-color="#11182e"/></linearGradient></defs>' +
      round(0, 0, 140, 78, 0, 'url(#v)') +
      `<g transform="translate(30 11)" opacity="0.45">${CARDS.candles({ green: '#64cc75', red: '#ff6c63' } as Look)}</g>`,
  );

/**
 * Keys of 6 units in steps of 8.5, so the last column ends at 28, flush with the display above.
 * The right-hand column is orange, like the operator keys of a real calculator.
 */
export const calculator: Art = (look) =>
  svg(
    [0, 0, 33, 50],
    round(1, 1, 31, 48, 6, look.blue, 'opacity="0.2"') +
      round(5, 6, 23, 10, 2.5, look.blue) +
      [0, 1, 2]
        .flatMap((row) =>
          [0, 1, 2].map((column) =>
            round(
              5 + column * 8.5,
              21 + row * 8.5,
              6,
              6,
              2,
              column === 2 ? look.orange : look.blue,
            ),
          ),
        )
        .join(''),
  );
