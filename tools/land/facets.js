// Meshes of flat, coloured triangles, and the few bodies that everything on the land is made of.

const clamp = (value, least = 0, most = 1) => Math.min(Math.max(value, least), most);
const lerp = (from, to, part) => from + (to - from) * part;
const smooth = (from, to, value) => (t => t * t * (3 - 2 * t))(clamp((value - from) / (to - from)));
const mix = (from, to, part) => from.map((value, i) => lerp(value, to[i], part));
const add = (a, b) => a.map((value, i) => value + b[i]);
const sub = (a, b) => a.map((value, i) => value - b[i]);
const times = (a, factor) => a.map((value, i) => value * (factor[i] ?? factor));
const dot = (a, b) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
const cross = (a, b) => [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
const unit = a => times(a, 1 / (Math.hypot(...a) || 1));
const colorOf = text => [1, 3, 5].map(at => parseInt(text.slice(at, at + 2), 16) / 255);
const byteOf = value => Math.round(clamp(value) * 255);
const hexOf = color => '#' + color.map(value => byteOf(value).toString(16).padStart(2, '0')).join('');

// The same numbers for the same name, on every machine.
function chanceOf(name) {
  let state = [...name].reduce((hash, sign) => Math.imul(hash ^ sign.charCodeAt(0), 16777619), 2166136261);
  return (from = 0, to = 1) => {
    state = state + 0x6D2B79F5 | 0;
    let bits = Math.imul(state ^ state >>> 15, state | 1);
    bits ^= bits + Math.imul(bits ^ bits >>> 7, bits | 61);
    return lerp(from, to, ((bits ^ bits >>> 14) >>> 0) / 2 ** 32);
  };
}

// Smooth noise from -1 to 1 with hills about a wavelength apart.
function noiseOf(chance, wavelength) {
  const Size = 32, values = Array.from({ length: Size * Size }, () => chance(-1, 1));
  const at = (i, j) => values[(i & Size - 1) * Size + (j & Size - 1)];
  const shift = chance(0, Size);
  return (x, z) => {
    const u = (x * 0.8 + z * 0.6) / wavelength + shift, v = (z * 0.8 - x * 0.6) / wavelength + shift;
    const i = Math.floor(u), j = Math.floor(v), s = smooth(0, 1, u - i), t = smooth(0, 1, v - j);
    return lerp(lerp(at(i, j), at(i + 1, j), s), lerp(at(i, j + 1), at(i + 1, j + 1), s), t);
  };
}

// As the game turns things: about z, then x, then y, in degrees.
function turned(point, angles) {
  const at = [...point];
  for (const axis of [2, 0, 1]) {
    const turn = angles[axis] * Math.PI / 180, a = (axis + 1) % 3, b = (axis + 2) % 3;
    [at[a], at[b]] = [at[a] * Math.cos(turn) - at[b] * Math.sin(turn), at[a] * Math.sin(turn) + at[b] * Math.cos(turn)];
  }
  return at;
}

class Facets {
  constructor() {
    this.all = [];
  }

  // Seen from the side to which `outward` points. The colour is one for all corners, or one for each.
  add(points, color, outward, glows = false) {
    const normal = cross(sub(points[1], points[0]), sub(points[2], points[0]));
    if (Math.hypot(...normal) < 1e-6)
      return this;
    const order = dot(normal, outward) < 0 ? [0, 2, 1] : [0, 1, 2];
    this.all.push({ points: order.map(i => points[i]), colors: order.map(i => color[0].length ? color[i] : color), glows });
    return this;
  }

  join(other, { at = [0, 0, 0], angles = [0, 0, 0], scale = 1, paint = color => color } = {}) {
    for (const { points, colors, glows } of other.all)
      this.all.push({
        points: points.map(point => add(turned(times(point, scale), angles), at)),
        colors: colors.map(color => paint(color, glows)),
        glows,
      });
    return this;
  }

  bounds() {
    const points = this.all.flatMap(facet => facet.points);
    const [least, most] = [Math.min, Math.max].map(pick => [0, 1, 2].map(i => pick(...points.map(point => point[i]))));
    return { center: mix(least, most, 0.5), size: sub(most, least) };
  }

  // As platform/world/meshes/FacetFile.h reads it.
  toFile() {
    const Magic = 'FACETS\n', Steps = 256, Size = 28;
    const bytes = Buffer.alloc(Magic.length + this.all.length * Size);
    let at = bytes.write(Magic);
    for (const { points, colors, glows } of this.all) {
      for (const value of points.flat())
        at = bytes.writeInt16LE(Math.round(value * Steps), at);
      for (const value of colors.flat())
        at = bytes.writeUInt8(byteOf(value), at);
      at = bytes.writeUInt8(glows ? 1 : 0, at);
    }
    return bytes;
  }
}

// A body around the vertical axis. Rings are [height, radius, colour, shift along x], from below; the last one is
// closed. `rough` moves each corner by that part of its radius.
function lathe(rings, { sides = 6, rough = 0, chance, glows = false, twist = 0 } = {}) {
  const jolt = size => rough ? chance(-rough, rough) * size : 0;
  const corners = rings.map(([y, radius, , shift = 0], ring) => Array.from({ length: sides }, (_, side) => {
    const angle = (side + 0.5 + ring * twist + jolt(0.8)) / sides * 2 * Math.PI, far = radius + jolt(radius);
    return [shift + Math.cos(angle) * far, y + jolt(radius * 0.35), Math.sin(angle) * far];
  }));
  const body = new Facets(), shade = color => rough ? times(color, chance(0.94, 1.06)) : color;
  for (let ring = 0; ring + 1 < rings.length; ++ring)
    for (let side = 0; side < sides; ++side) {
      const next = (side + 1) % sides, [low, high] = [corners[ring], corners[ring + 1]];
      const angle = (side + 1 + ring * twist) / sides * 2 * Math.PI;
      const rise = rings[ring + 1][0] - rings[ring][0], narrowing = rings[ring][1] - rings[ring + 1][1];
      const outward = [Math.cos(angle) * rise, narrowing, Math.sin(angle) * rise];
      const [foot, top] = [rings[ring][2], rings[ring + 1][2]].map(shade);
      body.add([low[side], low[next], high[next]], [foot, foot, top], outward, glows);
      body.add([low[side], high[next], high[side]], [foot, top, top], outward, glows);
    }
  const [y, , color, shift = 0] = rings.at(-1), rim = corners.at(-1);
  rim.forEach((corner, side) => body.add([[shift, y, 0], corner, rim[(side + 1) % sides]], shade(color), [0, 1, 0], glows));
  return body;
}

// A block that stands on the ground, with its upper edges cut.
function block([width, height, depth], color, { bevel = 0.06, glows = false } = {}) {
  const half = Math.SQRT1_2, cut = 1 - 2 * bevel / Math.min(width, depth);
  const rings = [[0, half, times(color, glows ? 1 : 0.72)], [height - bevel, half, color], [height, half * cut, color]];
  return new Facets().join(lathe(bevel ? rings : rings.slice(0, 2), { sides: 4, glows }), { scale: [width, 1, depth] });
}

// A boulder of about this radius, partly in the ground.
function stone(chance, radius, height, color, sides = 6) {
  const rings = [[-0.3, 0.8, 0.6], [0.25, 1, 0.8], [0.75, 0.78, 0.98], [1, 0.4, 1.1]];
  return lathe(rings.map(([y, far, light]) => [y * height, far * radius, times(color, light)]),
               { sides, rough: 0.17, chance, twist: 0.5 });
}

module.exports = {
  Facets, add, block, chanceOf, clamp, colorOf, cross, hexOf, lathe, lerp, mix, noiseOf, smooth, stone, sub, times, turned, unit,
};
