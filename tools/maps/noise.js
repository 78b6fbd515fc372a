// Smooth chance in space, the same for the same seed.
function hash(x, y, z, seed) {
  let n = Math.imul(x, 374761393) ^ Math.imul(y, 668265263) ^ Math.imul(z, 1440662683) ^ Math.imul(seed, 1274126177);
  n = Math.imul(n ^ (n >>> 13), 1103515245);
  n = Math.imul(n ^ (n >>> 16), 2246822519);
  return (n ^ (n >>> 15)) >>> 0;
}

const ease = t => t * t * (3 - 2 * t);
const mix = (a, b, t) => a + (b - a) * t;

// Each corner of a grid slopes in a direction of its own.
function slope(x, y, z, dx, dy, dz, seed) {
  const kind = hash(x, y, z, seed) & 15, u = kind < 8 ? dx : dy, v = kind < 4 ? dy : kind === 12 || kind === 14 ? dx : dz;
  return (kind & 1 ? -u : u) + (kind & 2 ? -v : v);
}

function noise(x, y, z, seed) { // about -0.7 to 0.7
  const X = Math.floor(x), Y = Math.floor(y), Z = Math.floor(z), u = x - X, v = y - Y, w = z - Z, s = ease(u), t = ease(v);
  const layer = (k, d) => mix(mix(slope(X, Y, k, u, v, d, seed), slope(X + 1, Y, k, u - 1, v, d, seed), s),
    mix(slope(X, Y + 1, k, u, v - 1, d, seed), slope(X + 1, Y + 1, k, u - 1, v - 1, d, seed), s), t);
  return mix(layer(Z, w), layer(Z + 1, w - 1), ease(w));
}

// Large shapes with ever smaller ones on them, 0 to 1. A ridged one has sharp crests.
function relief(x, y, z, seed, octaves, isRidged = false) {
  let sum = 0, most = 0;
  for (let i = 0, strength = 1; i < octaves; ++i, strength *= 0.5) {
    const value = noise(x, y, z, seed + i);
    sum += strength * (isRidged ? 1 - Math.min(1, Math.abs(value) * 2) : 0.5 + value * 0.75);
    most += strength;
    [x, y, z] = [x * 1.62 + y * 1.22 + 3.1, y * 1.62 - x * 1.22 + 1.7, z * 2.03 + 0.4];
  }
  return Math.min(1, Math.max(0, sum / most));
}

// Numbers from 0 to 1, one after the other.
function chance(seed) {
  let n = 0;
  return () => hash(++n, 0, 0, seed) / 4294967296;
}

module.exports = { chance, ease, mix, relief };
