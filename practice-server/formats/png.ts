/*
 * Samples a paint function at nine points in each pixel, averages them into raw rows and wraps the
 * packed rows as a PNG. The rows fill one buffer through a single running index, so the order of
 * the writes is the layout of the data. Header, pixels and end mark are then framed as chunks, in
 * the order the format demands.
 */
import { crc32, deflateSync } from 'node:zlib';

/** Red, green, blue and opacity, each 0 to 255. */
export type Colour = readonly [number, number, number, number];

/**
 * The length counts the data alone; the checksum covers the type as well.
 */
const chunk = (type: string, data: Buffer): Buffer => {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
};

/** Draws a picture from a function of the place, each from 0 to 1; edges are smoothed. */
export const png = (
  width: number,
  height: number,
  paint: (x: number, y: number) => Colour,
): Buffer => {
  const fine = 3;
  const rows = Buffer.alloc(height * (width * 4 + 1));
  let at = 0;
  for (let y = 0; y < height; y++) {
    // Each row starts with a filter byte, 0 for none, hence the + 1 in the size of the buffer.
    rows[at++] = 0;
    for (let x = 0; x < width; x++) {
      const sum = [0, 0, 0, 0] as [number, number, number, number];
      for (let i = 0; i < fine * fine; i++) {
        const [r, g, b, a] = paint(
          (x + ((i % fine) + 0.5) / fine) / width,
          (y + (Math.floor(i / fine) + 0.5) / fine) / height,
        );
        // Colours are weighted by opacity, so clear samples do not darken an edge: with 3 of 9
        // clear and the rest opaque, the ink stays as it is and the opacity becomes 170.
        sum[0] += r * a;
        sum[1] += g * a;
        sum[2] += b * a;
        sum[3] += a;
      }
      for (let i = 0; i < 3; i++) rows[at++] = sum[3] ? (sum[i] as number) / sum[3] : 0;
      rows[at++] = sum[3] / (fine * fine);
    }
  }
  const size = Buffer.alloc(13);
  size.writeUInt32BE(width, 0);
  size.writeUInt32BE(height, 4);
  size.set([8, 6, 0, 0, 0], 8);
  return Buffer.concat([
    Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]),
    chunk('IHDR', size),
    chunk('IDAT', deflateSync(rows)),
    chunk('IEND', Buffer.alloc(0)),
  ]);
};
