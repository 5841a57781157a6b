// An animated WebP of one round dot that fades out and in: the only moving picture of the app.
// Each frame is a lossless image whose colour is constant, so only its opacity is written out.

class Bits {
  private bytes: number[] = [];
  private used = 0;

  put(value: number, count: number): this {
    for (let i = 0; i < count; i += 1) {
      if (this.used % 8 === 0) this.bytes.push(0);
      if ((value >> i) & 1) this.bytes[this.bytes.length - 1] |= 1 << (this.used % 8);
      this.used += 1;
    }
    return this;
  }

  toBuffer = () => Buffer.from(this.bytes);
}

function chunk(name: string, data: Buffer): Buffer {
  const head = Buffer.alloc(8);
  head.write(name, 0, 'latin1');
  head.writeUInt32LE(data.length, 4);
  return Buffer.concat([head, data, Buffer.alloc(data.length % 2)]);
}

function frame(
  size: number,
  color: [number, number, number],
  alpha: (x: number, y: number) => number,
) {
  const bits = new Bits();
  bits
    .put(0x2f, 8)
    .put(size - 1, 14)
    .put(size - 1, 14)
    .put(1, 1)
    .put(0, 3);
  bits.put(0, 3); // no transform, no colour cache, one set of codes
  const single = (value: number) => bits.put(1, 1).put(0, 1).put(1, 1).put(value, 8);
  const [red, green, blue] = color;
  single(green);
  single(red);
  single(blue);
  // Opacity: 256 codes of eight bits. The lengths' own code knows nothing but "eight".
  bits.put(0, 1).put(8, 4);
  for (let i = 0; i < 12; i += 1) bits.put(i === 11 ? 1 : 0, 3);
  bits.put(0, 1);
  bits.put(1, 1).put(0, 1).put(0, 1).put(0, 1); // no distances
  for (let y = 0; y < size; y += 1) {
    for (let x = 0; x < size; x += 1) {
      const value = alpha(x, y);
      for (let bit = 7; bit >= 0; bit -= 1) bits.put((value >> bit) & 1, 1);
    }
  }
  return chunk('VP8L', bits.toBuffer());
}

export function blinkingDot(size: number, color: [number, number, number]): Buffer {
  const steps = [1, 0.8, 0.55, 0.3, 0.15, 0.3, 0.55, 0.8];
  const radius = size * 0.36;
  const middle = (size - 1) / 2;
  const header = Buffer.alloc(10);
  header[0] = 0x12; // moves, and has see-through parts
  header.writeUIntLE(size - 1, 4, 3);
  header.writeUIntLE(size - 1, 7, 3);
  const frames = steps.map((strength) => {
    const place = Buffer.alloc(16);
    place.writeUIntLE(size - 1, 6, 3);
    place.writeUIntLE(size - 1, 9, 3);
    place.writeUIntLE(120, 12, 3);
    place[15] = 2; // replaces the frame before
    const edge = (x: number, y: number) =>
      Math.min(1, Math.max(0, radius + 0.5 - Math.hypot(x - middle, y - middle)));
    const image = frame(size, color, (x, y) => Math.round(255 * strength * edge(x, y)));
    return chunk('ANMF', Buffer.concat([place, image]));
  });
  const body = Buffer.concat([
    Buffer.from('WEBP', 'latin1'),
    chunk('VP8X', header),
    chunk('ANIM', Buffer.alloc(6)),
    ...frames,
  ]);
  return chunk('RIFF', body);
}
