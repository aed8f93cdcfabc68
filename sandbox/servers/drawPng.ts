import { crc32, deflateSync } from 'node:zlib';

/** A PNG with a colour gradient, for places that can't show an SVG. */
export function drawPng(hue: number, { isRound = false, isHuge = false } = {}): Uint8Array {
  const size = isHuge ? 4096 : 256;
  const from = toRgb(hue, 0.75);
  const to = toRgb((hue + 50) % 360, 0.5);
  const rows = Buffer.alloc(size * (1 + size * 4));
  for (let y = 0; y < size; y++) {
    for (let x = 0; x < size; x++) {
      const share = (x + y) / (2 * size);
      const pixel = y * (1 + size * 4) + 1 + x * 4;
      for (let channel = 0; channel < 3; channel++) {
        const value = (from[channel] ?? 0) * (1 - share) + (to[channel] ?? 0) * share;
        rows[pixel + channel] = Math.round(value);
      }
      const inside = size / 2 - Math.hypot(x + 0.5 - size / 2, y + 0.5 - size / 2);
      rows[pixel + 3] = isRound ? Math.round(255 * Math.min(Math.max(inside, 0), 1)) : 255;
    }
  }

  const header = Buffer.alloc(13);
  header.writeUInt32BE(size, 0);
  header.writeUInt32BE(size, 4);
  header.set([8, 6], 8); // 8 bits per channel, RGBA.
  return Buffer.concat([
    Buffer.from('\x89PNG\r\n\x1a\n', 'latin1'),
    toChunk('IHDR', header),
    toChunk('IDAT', deflateSync(rows)),
    // A comment of 20 MB, which image decoders skip.
    ...(isHuge ? [toChunk('tEXt', Buffer.alloc(20_000_000, ' '))] : []),
    toChunk('IEND', Buffer.alloc(0)),
  ]);
}

function toChunk(type: string, data: Buffer): Buffer {
  const content = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(content), 4);
  return Buffer.concat([frame.subarray(0, 4), content, frame.subarray(4)]);
}

function toRgb(hue: number, lightness: number): number[] {
  const strength = 0.6 * Math.min(lightness, 1 - lightness);
  return [0, 8, 4].map(offset => {
    const place = (offset + hue / 30) % 12;
    return 255 * (lightness - strength * Math.max(-1, Math.min(place - 3, 9 - place, 1)));
  });
}
