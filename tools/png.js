// Just enough of PNG to cut a picture into pieces: pixels of four bytes, the top row first.
const zlib = require('zlib');
const { promisify } = require('util');

const Signature = Buffer.from('89504e470d0a1a0a', 'hex');
const Rgb = 2, Rgba = 6;

function paeth(left, up, corner) {
  const a = Math.abs(up - corner), b = Math.abs(left - corner), c = Math.abs(left + up - 2 * corner);
  return a <= b && a <= c ? left : b <= c ? up : corner;
}

function read(file) {
  const width = file.readUInt32BE(16), height = file.readUInt32BE(20), [depth, kind] = file.subarray(24);
  if (depth !== 8 || (kind !== Rgb && kind !== Rgba))
    throw new Error('a picture of an unexpected kind');
  const packed = [];
  for (let at = Signature.length; at < file.length; at += file.readUInt32BE(at) + 12)
    if (file.toString('latin1', at + 4, at + 8) === 'IDAT')
      packed.push(file.subarray(at + 8, at + 8 + file.readUInt32BE(at)));
  const rows = zlib.inflateSync(Buffer.concat(packed));

  const channels = kind === Rgba ? 4 : 3, pixels = Buffer.alloc(width * height * 4, 255);
  for (let y = 0, from = 0; y < height; ++y) {
    const filter = rows[from++];
    for (let x = 0; x < width; ++x)
      for (let to = (y * width + x) * 4, end = to + channels; to < end; ++to) {
        const left = x ? pixels[to - 4] : 0, up = y ? pixels[to - width * 4] : 0;
        pixels[to] = rows[from++] + (filter === 0 ? 0 : filter === 1 ? left : filter === 2 ? up
          : filter === 3 ? (left + up) >> 1 : paeth(left, up, x && y ? pixels[to - width * 4 - 4] : 0));
      }
  }
  return pixels;
}

const crcTable = Int32Array.from({ length: 256 }, (_, n) => {
  for (let bit = 0; bit < 8; ++bit)
    n = n & 1 ? 0xEDB88320 ^ (n >>> 1) : n >>> 1;
  return n;
});

function chunk(name, data) {
  const whole = Buffer.concat([Buffer.alloc(4), Buffer.from(name), data, Buffer.alloc(4)]);
  let crc = -1;
  for (let i = 4; i < whole.length - 4; ++i)
    crc = crcTable[(crc ^ whole[i]) & 255] ^ (crc >>> 8);
  whole.writeUInt32BE(data.length);
  whole.writeInt32BE(~crc, whole.length - 4);
  return whole;
}

async function write(pixels, width) {
  const row = width * 4, height = pixels.length / row;
  const rows = Buffer.alloc((row + 1) * height); // each begins with 0: unfiltered
  for (let y = 0; y < height; ++y)
    pixels.copy(rows, y * (row + 1) + 1, y * row, (y + 1) * row);
  const head = Buffer.from([0, 0, 0, 0, 0, 0, 0, 0, 8, Rgba, 0, 0, 0]);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  const packed = await promisify(zlib.deflate)(rows, { level: 3 });
  return Buffer.concat([Signature, chunk('IHDR', head), chunk('IDAT', packed), chunk('IEND', Buffer.alloc(0))]);
}

module.exports = { read, write };
