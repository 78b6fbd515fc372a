// Paints a map: land seen from above, with its light from the upper left, or a whole planet.
const { chance, ease, mix, relief } = require('./noise');

const clamp = (value, low = 0, high = 1) => Math.min(high, Math.max(low, value));
const colorOf = text => [1, 3, 5].map(at => parseInt(text.slice(at, at + 2), 16));
const blend = (a, b, t) => a.map((value, i) => mix(value, b[i], t));

// From the deepest to the highest ground.
const Grounds = Object.fromEntries(Object.entries({
  Rust: '#2A1512 #5E2F20 #96532F #C98A52 #E9C08C',
  Wreck: '#1B1A20 #463A38 #7A6250 #A68C70 #D8C6A6',
  Mine: '#17161B #3A3432 #61564C #8E8270 #BDB49F',
  Garden: '#10241C #2B4A2A #55703A #92995A #CFC994',
  Fire: '#FF8A2E #5A1B12 #3C1D1C #6B3A33 #A56E5C',
  Ice: '#14283C #3A5F7C #7FA3B6 #BDD3DA #F0F7F7',
  Tomb: '#1A1330 #3A2B55 #62507C #94829E #CBBECB',
  Sea: '#1E2A33 #48534F #87816A #BBAC86 #E6D9B4',
}).map(([name, colors]) => [name, colors.split(' ').map(colorOf)]));

function groundAt(colors, height) {
  const at = clamp(height) * (colors.length - 1), low = Math.min(Math.floor(at), colors.length - 2);
  return blend(colors[low], colors[low + 1], at - low);
}

class Field {
  constructor(width, height) {
    this.width = width;
    this.height = height;
    this.values = new Float32Array(width * height);
  }

  // Every point within a distance, with how far it is, 0 to 1.
  around(x, y, radius, change) {
    const { width, height, values } = this;
    for (let j = Math.max(0, Math.ceil(y - radius)); j <= Math.min(height - 1, y + radius); ++j)
      for (let i = Math.max(0, Math.ceil(x - radius)); i <= Math.min(width - 1, x + radius); ++i) {
        const far = Math.hypot(i - x, j - y) / radius;
        if (far <= 1)
          values[j * width + i] = change(values[j * width + i], far, i, j);
      }
  }
}

// ---- what stands on the land; all lengths are pixels ----

function addCrater(land, x, y, radius, depth) {
  land.around(x, y, radius * 1.5, (value, far) => {
    const r = far * 1.5;
    return value + depth * (r < 1 ? r ** 4 * 1.4 - 1 : 0.4 * (1 - ease((r - 1) * 2)));
  });
}

// Houses, ruins and wrecks: low blocks, turned anyhow.
function addBlocks(land, x, y, radius, size, count, next) {
  for (let n = 0; n < count; ++n) {
    const angle = next() * 6.283, way = radius * (0.75 + next() * 0.75), turn = next() * 3.14;
    const half = [size * (0.4 + next()), size * (0.3 + next() * 0.5)], rise = 0.05 + next() * 0.09;
    const at = [x + Math.cos(angle) * way, y + Math.sin(angle) * way], cos = Math.cos(turn), sin = Math.sin(turn);
    land.around(...at, size * 2, (value, far, i, j) => {
      const dx = i - at[0], dy = j - at[1];
      return Math.abs(dx * cos + dy * sin) < half[0] && Math.abs(dy * cos - dx * sin) < half[1] ? value + rise : value;
    });
  }
}

// A ship that has come down: a long hull with ribs, buried at one end.
function addHull(land, [x, y, toX, toY, radius]) {
  const length = Math.hypot(toX - x, toY - y), along = [(toX - x) / length, (toY - y) / length];
  land.around((x + toX) / 2, (y + toY) / 2, length / 2 + radius * 2, (value, far, i, j) => {
    const dx = i - x, dy = j - y, t = dx * along[0] + dy * along[1], side = dy * along[0] - dx * along[1];
    const taper = radius * (0.55 + 0.45 * Math.sin(clamp(t / length) * 2.6 + 0.3)), off = Math.abs(side) / taper;
    if (t < 0 || t > length || off > 1)
      return value;
    const rib = t % (radius * 0.8) < radius * 0.1 || Math.abs(off - 0.5) < 0.04 ? 0.035 : 0;
    const torn = relief(i / 40, j / 40, 0, 77, 3) > 0.64 ? 0.12 : 0;
    return Math.max(value, 0.5 + 0.4 * Math.sqrt(1 - off * off) * (1 - 0.5 * t / length) - rib - torn);
  });
}

// A road bends a little, always to the same side.
function pointsOf(from, to, wide) {
  const length = Math.hypot(to.x - from.x, to.y - from.y), count = Math.ceil(length / (wide / 3)), bend = length * 0.09;
  return Array.from({ length: count + 1 }, (_, n) => {
    const t = n / count, off = Math.sin(t * Math.PI) * bend;
    return [mix(from.x, to.x, t) - (to.y - from.y) / length * off, mix(from.y, to.y, t) + (to.x - from.x) / length * off];
  });
}

function shapeLand(map) {
  const { width, height, seed } = map, scale = map.detail, land = new Field(width, height);
  for (let y = 0, at = 0; y < height; ++y)
    for (let x = 0; x < width; ++x, ++at) {
      const u = x / (240 * scale), v = y / (240 * scale), rough = clamp(relief(u * 0.7 + 9, v * 0.7, 0, seed + 50, 2) * 2.6 - 1.1);
      land.values[at] = 0.2 + 0.42 * relief(u, v, 0, seed, 5) + (rough && 0.5 * rough * relief(u * 1.6, v * 1.6, 0, seed + 20, 4, true));
    }
  const next = chance(seed);
  for (let n = 0; n < width * height / (70000 * scale * scale); ++n)
    addCrater(land, next() * width, next() * height, (10 + next() ** 3 * 60) * scale, 0.05 + next() * 0.07);
  map.hulls.forEach(hull => addHull(land, hull));

  // Places and roads lie on level ground.
  const level = (x, y, radius, strength) => {
    const ground = land.values[clamp(Math.round(y), 0, height - 1) * width + clamp(Math.round(x), 0, width - 1)];
    land.around(x, y, radius, (value, far) => mix(value, ground, strength * (1 - ease(far))));
  };
  for (const place of map.places) {
    level(place.x, place.y, map.clearing * 1.7, 1);
    addBlocks(land, place.x, place.y, map.clearing, map.clearing * 0.17, 9, next);
  }
  return { land, level };
}

function paintLand(map) {
  const { width, height, seed } = map, colors = Grounds[map.ground], { land, level } = shapeLand(map), heights = land.values;
  const roads = new Field(width, height), wide = map.clearing * 0.2;
  for (const [from, to] of map.roads)
    for (const [x, y] of pointsOf(from, to, wide)) {
      level(x, y, wide * 1.6, 0.35);
      roads.around(x, y, wide, (value, far) => Math.max(value, 1 - far));
    }
  for (const { x, y } of map.places)
    roads.around(x, y, map.clearing, (value, far) => Math.max(value, 0.75 * (1 - far ** 3)));

  const pixels = Buffer.alloc(width * height * 4), edge = 26 * map.detail;
  const heightAt = (x, y) => heights[clamp(y, 0, height - 1) * width + clamp(x, 0, width - 1)];
  for (let y = 0, at = 0; y < height; ++y)
    for (let x = 0; x < width; ++x, ++at) {
      const here = heights[at], slope = (heightAt(x - 1, y) + heightAt(x, y - 1) - heightAt(x + 1, y) - heightAt(x, y + 1)) * 11 * map.detail;
      let shadow = 0;
      for (let step = 2; step <= 14; step += 3)
        shadow = Math.max(shadow, heightAt(x - step, y - step) - here - step * 0.006 / map.detail);
      const light = clamp(0.78 - slope, 0.25, 1.5) * (1 - clamp(shadow * 5, 0, 0.45));
      const grain = 0.94 + 0.12 * relief(x / 3, y / 3, 0, seed + 90, 1);
      let color = blend(groundAt(colors, here), colors[4], clamp(roads.values[at] * 0.8)).map(value => value * light * grain);
      color = blend(color, [12, 20, 48], 0.16); // evening over all of it
      const inside = Math.min(x, y, width - 1 - x, height - 1 - y) + 14 * map.detail * (relief(x / 30, y / 30, 0, seed + 70, 3) - 0.5);
      color.forEach((value, i) => { pixels[at * 4 + i] = clamp(value, 0, 255); });
      pixels[at * 4 + 3] = 255 * ease(clamp(inside / edge));
    }
  return pixels;
}

// The whole planet. Each place colours the ground around it.
function paintGlobe(map) {
  const { width, height, seed } = map, radius = width * 0.47, rim = width * 0.03, pixels = Buffer.alloc(width * height * 4);
  const sphere = (x, y) => {
    const u = (x - width / 2) / radius, v = (y - height / 2) / radius, far = u * u + v * v;
    return [u, v, far < 1 ? Math.sqrt(1 - far) : 0, Math.sqrt(far)];
  };
  const centres = map.places.map(place => ({ at: sphere(place.x, place.y), colors: Grounds[place.ground] }));
  const heightAt = (x, y) => {
    const [u, v, w] = sphere(x, y);
    return 0.15 + 0.5 * relief(u * 2.3 + 5, v * 2.3 + 5, w * 2.3 + 5, seed, 7) + 0.4 * relief(u * 3.1 + 9, v * 3.1 + 9, w * 3.1 + 9, seed + 30, 5, true) ** 3;
  };
  const heights = new Float32Array(width * height);
  for (let y = 0, at = 0; y < height; ++y)
    for (let x = 0; x < width; ++x, ++at)
      if (sphere(x, y)[3] < 1)
        heights[at] = heightAt(x, y);
  for (let y = 0, at = 0; y < height; ++y)
    for (let x = 0; x < width; ++x, ++at) {
      const [u, v, w, far] = sphere(x, y), put = (color, alpha) => {
        color.forEach((value, i) => { pixels[at * 4 + i] = clamp(value, 0, 255); });
        pixels[at * 4 + 3] = 255 * alpha;
      };
      if (far >= 1) {
        const glow = clamp(1 - (far - 1) * radius / rim) ** 2;
        put([255, 150, 80], glow * clamp(0.7 - (u + v) * 0.35));
        continue;
      }
      let color = groundAt(Grounds.Rust, heights[at]), bend = relief(u * 5 + 3, v * 5 + 3, w * 5, seed + 60, 4) - 0.5;
      for (const { at: [cu, cv, cw], colors } of centres) {
        const way = Math.hypot(u - cu, v - cv, w - cw) + bend * 0.22;
        color = blend(color, groundAt(colors, heights[at]), ease(clamp(1.25 - way / 0.3)));
      }
      const slope = (heights[at - 1] + heights[at - width] - heights[at + 1] - heights[at + width]) * 16;
      const sun = clamp(0.95 - (u + v) * 0.42 + w * 0.15 - slope, 0.12, 1.35), cloud = clamp(relief(u * 2.6, v * 6 + bend, w * 2.6, seed + 80, 5) * 3.2 - 1.95) * 0.5;
      color = blend(color.map(value => value * sun), [235 * sun, 215 * sun, 200 * sun], cloud);
      put(blend(color, [255, 160, 95], clamp((far - 0.86) / 0.14) ** 2 * 0.55 * sun), clamp((1 - far) * radius));
    }
  return pixels;
}

// Clouds over what nobody has seen; they begin softly at the left, and are squeezed into what is left of a card.
function paintClouds({ width, height, seed }) {
  const pixels = Buffer.alloc(width * height * 4);
  for (let y = 0, at = 0; y < height; ++y)
    for (let x = 0; x < width; ++x, at += 4) {
      const u = x / 280, v = y / 130;
      const thick = relief(u, v, 0, seed, 4), lit = relief(u - 0.12, v - 0.12, 0, seed, 4);
      const light = clamp(0.95 + (thick - lit) * 1.2 + (thick - 0.5) * 0.5, 0.72, 1.25);
      [104, 120, 156].forEach((value, i) => { pixels[at + i] = clamp(value * light, 0, 255); });
      const edge = ease(clamp(Math.min(width - 1 - x, y, height - 1 - y) / 16)); // as soft as that of the land below
      pixels[at + 3] = 255 * ease(clamp(x / width * 3.5 - 0.4 + (thick - 0.5) * 2.5)) * 0.97 * edge;
    }
  return pixels;
}

const Painters = { Globe: paintGlobe, Clouds: paintClouds };

module.exports = { Grounds, Painters, paint: map => (Painters[map.ground] ?? paintLand)(map) };
