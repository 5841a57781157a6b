// A spreadsheet of one sheet: a packed folder of small XML files.
import { crc32, deflateRawSync } from 'node:zlib';
import { escapeHtml } from './html.ts';

/**
 * Writes each file behind a local record, then an index of all files, then an end record that says
 * where the index is. Readers find the files through these offsets, so they must match the bytes
 * exactly.
 */
const zip = (files: readonly (readonly [string, string])[]): Buffer => {
  const parts: Buffer[] = [];
  const index: Buffer[] = [];
  let place = 0;
  for (const [name, text] of files) {
    const data = Buffer.from(text);
    const packed = deflateRawSync(data);
    const path = Buffer.from(name);
    // Both records share these fields: version, flags, method, time, date, checksum and sizes.
    const shared = Buffer.alloc(26);
    shared.writeUInt16LE(20, 0);
    shared.writeUInt16LE(8, 4);
    // A fixed date, so the result does not depend on the clock.
    shared.writeUInt16LE(0x21, 8);
    shared.writeUInt32LE(crc32(data), 10);
    shared.writeUInt32LE(packed.length, 14);
    shared.writeUInt32LE(data.length, 18);
    shared.writeUInt16LE(path.length, 22);
    const local = Buffer.concat([Buffer.from('PK\x03\x04', 'latin1'), shared, path, packed]);
    const rest = Buffer.alloc(14);
    // Where the file's local record begins; the fields before it stay zero.
    rest.writeUInt32LE(place, 10);
    index.push(Buffer.concat([Buffer.from('PK\x01\x02\x14\x00', 'latin1'), shared, rest, path]));
    parts.push(local);
    place += local.length;
  }
  const list = Buffer.concat(index);
  const end = Buffer.alloc(22);
  end.write('PK\x05\x06', 'latin1');
  end.writeUInt16LE(files.length, 8);
  end.writeUInt16LE(files.length, 10);
  end.writeUInt32LE(list.length, 12);
  // By now place has grown past all the files, which is where the index begins.
  end.writeUInt32LE(place, 16);
  return Buffer.concat([...parts, list, end]);
};

/**
 * Finite numbers stay numbers, so a spreadsheet can reckon with them; NaN and infinity become
 * text. Null gives an empty cell and not none: cells carry no address, so a skipped one would
 * shift the rest of the row to the left.
 */
const cell = (value: unknown): string => {
  if (typeof value === 'number' && Number.isFinite(value)) return `<c><v>${value}</v></c>`;
  const text = value === null || value === undefined ? '' : String(value);
  return `<c t="inlineStr"><is><t xml:space="preserve">${escapeHtml(text)}</t></is></c>`;
};

const HEAD = '<?xml version="1.0" encoding="UTF-8" standalone="yes"?>\n';
const MAIN = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main';
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships';
const PACKAGE = 'http://schemas.openxmlformats.org/package/2006';
const KIND = 'application/vnd.openxmlformats-officedocument.spreadsheetml';

/**
 * The parts point to each other: the first relations file names the workbook, whose rId1 is looked
 * up in its own relations file and leads to the sheet. A path must be changed wherever it is
 * named. The sheet's name is cut to the 31 characters Excel allows, before escaping, so that no
 * escape is cut in half.
 */
export const xlsx = (sheet: string, rows: readonly (readonly unknown[])[]): Buffer =>
  zip([
    [
      '[Content_Types].xml',
      `${HEAD}<Types xmlns="${PACKAGE}/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/xl/workbook.xml" ContentType="${KIND}.sheet.main+xml"/><Override PartName="/xl/worksheets/sheet1.xml" ContentType="${KIND}.worksheet+xml"/></Types>`,
    ],
    [
      '_rels/.rels',
      `${HEAD}<Relationships xmlns="${PACKAGE}/relationships"><Relationship Id="rId1" Type="${OFFICE}/officeDocument" Target="xl/workbook.xml"/></Relationships>`,
    ],
    [
      'xl/workbook.xml',
      `${HEAD}<workbook xmlns="${MAIN}" xmlns:r="${OFFICE}"><sheets><sheet name="${escapeHtml(sheet.slice(0, 31))}" sheetId="1" r:id="rId1"/></sheets></workbook>`,
    ],
    [
      'xl/_rels/workbook.xml.rels',
      `${HEAD}<Relationships xmlns="${PACKAGE}/relationships"><Relationship Id="rId1" Type="${OFFICE}/worksheet" Target="worksheets/sheet1.xml"/></Relationships>`,
    ],
    [
      'xl/worksheets/sheet1.xml',
      `${HEAD}<worksheet xmlns="${MAIN}"><sheetData>${rows.map((row) => `<row>${row.map(cell).join('')}</row>`).join('')}</sheetData></worksheet>`,
    ],
  ]);
