// A plain PDF: headings, paragraphs and tables on A4 pages, in the fonts that every reader has.

export type Block =
  { heading: string } | { text: string } | { rows: readonly (readonly (string | number)[])[] };

const [WIDTH, HEIGHT, MARGIN] = [595, 842, 56];

/** The built-in fonts know the Latin letters only. */
const plain = (text: string): string =>
  text
    .replaceAll('₹', 'Rs ')
    .replaceAll(/[‘’]/g, "'")
    .replaceAll(/[^\x20-\x7e\xa0-\xff]/g, '?');

/**
 * Brackets and backslashes would end or change a PDF string, so each gets a backslash in front: a
 * (b) is written as (a \(b\)).
 */
const quoted = (text: string): string => `(${plain(text).replaceAll(/[\\()]/g, '\\$&')})`;

/**
 * Breaks at white space and counts characters, not their real width. With a length of 10, "stock
 * report now" gives "stock" and "report now": 5 + 6 is too long, 6 + 3 leaves room for the space.
 * A word longer than the limit is not cut.
 */
const wrap = (text: string, length: number): string[] => {
  const lines = [''];
  for (const word of text.split(/\s+/)) {
    const line = lines.at(-1) ?? '';
    if (line && line.length + word.length >= length) lines.push(word);
    else lines[lines.length - 1] = line ? `${line} ${word}` : word;
  }
  return lines;
};

const draw = (title: string, blocks: readonly Block[]): string[] => {
  const pages: string[] = [];
  let content: string[] = [];
  let y = 0;
  // Stores the page if it holds anything and goes to the top of a new one. The first call only
  // sets y; the last one stores the final page.
  const turn = () => {
    if (content.length) pages.push(content.join('\n'));
    content = [];
    y = HEIGHT - MARGIN;
  };
  const write = (
    text: string,
    x: number,
    size: number,
    font: 'F1' | 'F2',
    colour = '0.1 0.13 0.2',
  ) => content.push(`BT /${font} ${size} Tf ${colour} rg ${x} ${y} Td ${quoted(text)} Tj ET`);
  // Called before a line is written: y counts from the bottom of the page, so it goes down by the
  // line's height, on a new page if the margin would be crossed.
  const space = (height: number) => {
    if (y - height < MARGIN) turn();
    y -= height;
  };
  turn();
  write(title, MARGIN, 20, 'F2', '0 0.42 1');
  y -= 12;
  for (const block of blocks) {
    if ('heading' in block) {
      space(34);
      write(block.heading, MARGIN, 13, 'F2');
    } else if ('text' in block) {
      space(6);
      for (const line of wrap(block.text, 92)) {
        space(15);
        write(line, MARGIN, 10.5, 'F1');
      }
    } else {
      const columns = Math.max(1, ...block.rows.map((row) => row.length));
      // The first column holds the names and takes twice the room.
      const width = (WIDTH - 2 * MARGIN) / (columns + 1);
      block.rows.forEach((row, i) => {
        space(18);
        row.forEach((cell, column) => {
          // Three columns give a width of 120.75: they start at 56, 297.5 and 418.25 and are cut
          // to 52, 26 and 26 characters.
          const room = column ? width : 2 * width;
          const text = plain(String(cell)).slice(0, Math.floor(room / 4.6));
          write(text, MARGIN + (column && column + 1) * width, 9.5, i ? 'F1' : 'F2');
        });
        content.push(`0.85 0.88 0.93 RG 0.5 w ${MARGIN} ${y - 5} m ${WIDTH - MARGIN} ${y - 5} l S`);
      });
    }
  }
  turn();
  return pages;
};

export const pdf = (title: string, blocks: readonly Block[]): Buffer => {
  const pages = draw(title, blocks);
  const font = (name: string) =>
    `<< /Type /Font /Subtype /Type1 /BaseFont /${name} /Encoding /WinAnsiEncoding >>`;
  // Objects 1 to 5 are the same in every document; each page adds itself and its content.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    `<< /Type /Pages /Count ${pages.length} /Kids [${pages.map((_, i) => `${6 + i * 2} 0 R`).join(' ')}] >>`,
    font('Helvetica'),
    font('Helvetica-Bold'),
    `<< /Title ${quoted(title)} >>`,
    ...pages.flatMap((content, i) => [
      `<< /Type /Page /Parent 2 0 R /MediaBox [0 0 ${WIDTH} ${HEIGHT}] /Contents ${7 + i * 2} 0 R /Resources << /Font << /F1 3 0 R /F2 4 0 R >> >> >>`,
      `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    ]),
  ];
  let text = '%PDF-1.4\n';
  // Object numbers follow from the order of the list: page 0 is object 6 with its content in 7,
  // page 1 is 8 with 9.
  const places = objects.map((object, i) => {
    // Places in the file are counted in bytes. The length of the text can stand for them because
    // plain leaves only characters that latin1 writes as one byte; the Length of a page rests on
    // the same rule.
    const place = text.length;
    text += `${i + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = text.length;
  // One more than the objects, for the free entry 0. Each entry must be exactly 20 bytes, hence
  // the padding and the space before the line break.
  text += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  text += `trailer\n<< /Size ${objects.length + 1} /Root 1 0 R /Info 5 0 R >>\nstartxref\n${table}\n%%EOF\n`;
  return Buffer.from(text, 'latin1');
};
