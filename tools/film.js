// Makes a short film of the game's drawn maps, uncompressed: node tools/film.js ASSETS FILM
const fs = require('fs');
const path = require('path');
const png = require('./png');

const [assets, film] = process.argv.slice(2);
const Width = 320, Height = 180, PicturesASecond = 10, ShotSeconds = 3, FadeSeconds = 1;

// The camera moves over a map: middle and width of what it sees, as shares of the map's own size.
const Shots = [
  { map: 'Planet', from: [0.5, 0.5, 1], to: [0.42, 0.55, 0.5] },
  { map: 'L5Kovcheg', from: [0.3, 0.6, 0.45], to: [0.7, 0.4, 0.45] },
  { map: 'L5Kovcheg6', from: [0.1, 0.5, 0.2], to: [0.9, 0.5, 0.2] },
];

function load(map) {
  const file = fs.readFileSync(path.join(assets, 'Maps', `${map}.png`));
  return { pixels: png.read(file), width: file.readUInt32BE(16), height: file.readUInt32BE(20) };
}

const mix = (a, b, share) => a + (b - a) * share;

// Red, green and blue between four pixels; the map's edge goes on beyond it.
function sample({ pixels, width, height }, x, y) {
  const clamp = (value, most) => Math.min(Math.max(value, 0), most);
  const left = clamp(Math.floor(x), width - 2), top = clamp(Math.floor(y), height - 2);
  const at = (top * width + left) * 4, below = at + width * 4, [right, down] = [clamp(x - left, 1), clamp(y - top, 1)];
  return [0, 1, 2].map(c => mix(mix(pixels[at + c], pixels[at + 4 + c], right), mix(pixels[below + c], pixels[below + 4 + c], right), down));
}

function view({ picture, from, to }, moment) {
  const [x, y, share] = from.map((start, i) => mix(start, to[i], moment)), step = picture.width * share / Width;
  return (column, row) => sample(picture, x * picture.width + (column - Width / 2) * step, y * picture.height + (row - Height / 2) * step);
}

// Brightness of every pixel, colours of every fourth one.
function encode(colorAt) {
  const frame = Buffer.alloc(Width * Height * 3 / 2), blue = Width * Height, red = blue * 5 / 4;
  for (let row = 0; row < Height; ++row)
    for (let column = 0; column < Width; ++column) {
      const [r, g, b] = colorAt(column, row).map(value => value / 255);
      frame[row * Width + column] = 16 + 65.5 * r + 128.6 * g + 25 * b;
      if (row % 2 || column % 2)
        continue;
      const at = (row * Width / 2 + column) / 2;
      frame[blue + at] = 128 - 37.8 * r - 74.2 * g + 112 * b;
      frame[red + at] = 128 + 112 * r - 93.8 * g - 18.2 * b;
    }
  return frame;
}

const shots = Shots.map(shot => ({ ...shot, picture: load(shot.map) }));
const parts = [`YUV4MPEG2 W${Width} H${Height} F${PicturesASecond}:1 Ip A1:1 C420jpeg\n`];
for (let i = 0; i < shots.length * ShotSeconds * PicturesASecond; ++i) {
  const time = i / PicturesASecond, number = Math.floor(time / ShotSeconds), moment = time - number * ShotSeconds;
  const whole = ShotSeconds + FadeSeconds, now = view(shots[number], moment / whole);
  const last = moment < FadeSeconds && number ? view(shots[number - 1], (moment + ShotSeconds) / whole) : now;
  const share = last === now ? 1 : moment / FadeSeconds;
  parts.push('FRAME\n', encode((x, y) => {
    const color = now(x, y), old = share < 1 ? last(x, y) : color;
    return color.map((value, c) => mix(old[c], value, share));
  }));
}
fs.mkdirSync(path.dirname(film), { recursive: true });
fs.writeFileSync(film, Buffer.concat(parts.map(part => Buffer.from(part))));
