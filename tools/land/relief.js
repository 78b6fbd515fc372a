// The ground of a terra: terraces at the three heights on which the game builds, joined by ramps and parted by cliffs.
// Along each side it has the profile of that side's code, so that terras which the map generator joins also fit.
const { Facets, chanceOf, clamp, colorOf, cross, lerp, mix, noiseOf, smooth, sub, times, unit } = require('./facets');

const Half = 15, Cells = 24, Step = 2 * Half / Cells;
const Low = -5, High = 3.1, TrenchFloor = -12;
const Steepest = 0.8;            // rise in a metre that can be walked, with a margin
const Dust = colorOf('#B07C54'); // where terras meet
const Rust = colorOf('#8E5A40'); // the cliffs there

// Heights along a side, clockwise. The half "P" of a code is the mirror of its half "L".
const Profiles = {
  0: [[0, 0]],
  1: [[0, High]],
  888: [[0, Low]],
  100: [[0, Low]], // of a tunnel: nothing lies beside it,
  777: [[0, TrenchFloor]], // or it runs on
  2: [[0.375, High], [0.625, 0]],
  4: [[0.166, High], [0.375, 0], [0.5, 0], [0.834, Low]],
  5: [[0.333, 0], [0.667, Low]],
  13: [[0.5, 0], [0.834, Low]],
  14: [[0.166, 0], [0.291, -1.3], [0.375, -1.3], [0.5, 0]],
};
const Codes = ['0', '1', '888', '100', '777', ...[2, 4, 5, 13, 14].flatMap(number => [`${number}L`, `${number}P`])];

function profileAt(code, along) {
  const keys = Profiles[parseInt(code)], t = code.endsWith('P') ? 1 - along : along;
  const next = keys.findIndex(([at]) => at > t);
  if (next <= 0)
    return keys.at(next)[1];
  const [[from, low], [to, high]] = [keys[next - 1], keys[next]];
  return lerp(low, high, (t - from) / (to - from));
}

// North, east, south and west of a point: how far each side is, and how high it lies there.
function sidesAt(codes, x, z) {
  const [u, v] = [x, z].map(value => (value + Half) / (2 * Half));
  return [[Half - z, u], [Half - x, 1 - v], [Half + z, 1 - u], [Half + x, v]]
    .map(([far, along], side) => ({ far, height: profileAt(codes[side], along) }));
}

const terraceOf = height => height < Low / 2 ? Low : height > High / 2 ? High : 0;
const isTerrace = height => Math.abs(height - terraceOf(height)) < 0.02;
const distance = (a, b) => Math.hypot(a.x - b.x, a.z - b.z);
const fromEdge = ({ x, z }) => Half - Math.max(Math.abs(x), Math.abs(z));

class Relief {
  // `levels` are discs {x, y, z, radius} that lie at a given height. `edge` makes the ramps longer by so much.
  constructor(name, codes, hills, levels, edge = 0) {
    const chance = chanceOf(name);
    this.points = [];
    for (let i = 0; i <= Cells; ++i)
      for (let j = 0; j <= Cells; ++j)
        this.points.push({ i, j, x: i * Step - Half, z: j * Step - Half });
    this.cutTerraces(chance, codes, hills, levels);
    this.layRamps(chance, levels, edge);
    this.meetSides(codes);
    for (const point of this.points.filter(point => fromEdge(point) > 0)) {
      point.x += chance(-0.3, 0.3) * Step;
      point.z += chance(-0.3, 0.3) * Step;
    }
    for (const point of this.points) {
      const near = this.around(point, 1);
      point.slope = Math.max(...near.map(other => Math.abs(other.y - point.y) / (distance(other, point) || 1)));
      point.isLevel = isTerrace(point.y) && point.slope < 0.02;
    }
  }

  at(i, j) {
    return i < 0 || j < 0 || i > Cells || j > Cells ? undefined : this.points[i * (Cells + 1) + j];
  }

  around({ i, j }, reach) {
    const near = [];
    for (let a = i - reach; a <= i + reach; ++a)
      for (let b = j - reach; b <= j + reach; ++b)
        near.push(this.at(a, b));
    return near.filter(point => point);
  }

  cutTerraces(chance, codes, hills, levels) {
    const wide = noiseOf(chance, 11), fine = noiseOf(chance, 4.5);
    for (const point of this.points) {
      const sides = sidesAt(codes, point.x, point.z), weights = sides.map(side => 1 / (side.far + 0.3) ** 2);
      const mean = sides.reduce((sum, side, i) => sum + side.height * weights[i], 0) / weights.reduce((a, b) => a + b);
      const hill = wide(point.x, point.z) * 2.8 * hills + fine(point.x, point.z) * 0.7;
      const level = levels.find(disc => distance(disc, point) < disc.radius + fine(point.x, point.z));
      point.terrace = level ? level.y : terraceOf(mean + hill * smooth(2, 7, fromEdge(point)));
    }
  }

  // A ramp is the mean of the highest surface below the terraces and the lowest one above them that are both gentle.
  layRamps(chance, levels, edge) {
    const Rise = 1.15, where = noiseOf(chance, 8);
    for (const point of this.points) {
      let below = Infinity, above = -Infinity;
      for (const other of this.around(point, 6)) {
        below = Math.min(below, other.terrace + Rise * Math.max(0, distance(other, point) - edge));
        above = Math.max(above, other.terrace - Rise * Math.max(0, distance(other, point) - edge));
      }
      const ramp = Math.max(levels.some(disc => !disc.flat) ? 1 : 0, smooth(-0.15, 0.15, where(point.x, point.z)), smooth(5, 2.5, fromEdge(point)));
      point.y = lerp(point.terrace, (below + above) / 2, ramp);
      for (const disc of levels.filter(disc => disc.flat))
        point.y = lerp(point.y, disc.y, smooth(disc.flat + 4, disc.flat, distance(disc, point)));
    }
  }

  meetSides(codes) {
    for (const point of this.points) {
      const [nearest] = sidesAt(codes, point.x, point.z).sort((a, b) => a.far - b.far || a.height - b.height);
      point.y = lerp(nearest.height, point.y, smooth(0, 2.6, nearest.far));
    }
  }

  // The points that can be walked to from one, around what is blocked.
  reachedFrom(start) {
    const reached = new Set([start]);
    for (const point of reached)
      for (const [a, b] of [[1, 0], [-1, 0], [0, 1], [0, -1]]) {
        const next = this.at(point.i + a, point.j + b);
        if (next && !next.isBlocked && next.slope < Steepest)
          reached.add(next);
      }
    return reached;
  }

  // Whether one can go from every side to every other, and to these places.
  joins(places) {
    const reached = this.reachedFrom(this.at(0, Cells / 2));
    const sides = [point => point.i === 0, point => point.i === Cells, point => point.j === 0, point => point.j === Cells];
    return sides.every(isOn => [...reached].filter(isOn).length >= Cells / 3) &&
           places.every(place => reached.has(this.nearest(place))) && reached;
  }

  nearest({ x, z }) {
    return this.at(...[x, z].map(value => clamp(Math.round((value + Half) / Step), 0, Cells)));
  }

  triangles() {
    if (!this.cut)
      this.cut = this.points.filter(({ i, j }) => i < Cells && j < Cells).flatMap(({ i, j }) => {
        const [a, b, c, d] = [this.at(i, j), this.at(i + 1, j), this.at(i + 1, j + 1), this.at(i, j + 1)];
        const lean = Math.abs(a.y - c.y) - Math.abs(b.y - d.y); // the cut follows the lines of equal height
        return (Math.abs(lean) < 0.01 ? (i + j) % 2 : lean < 0) ? [[a, b, c], [a, c, d]] : [[a, b, d], [b, c, d]];
      });
    return this.cut;
  }

  heightAt(x, z) {
    const area = (a, b, c) => (b.x - a.x) * (c.z - a.z) - (b.z - a.z) * (c.x - a.x);
    const { i, j } = this.nearest({ x, z }), all = this.triangles();
    for (const cell of this.around({ i, j }, 1).filter(point => point.i < Cells && point.j < Cells))
      for (const [a, b, c] of [0, 1].map(half => all[2 * (cell.i * Cells + cell.j) + half])) {
        const shares = [area({ x, z }, b, c), area(a, { x, z }, c), area(a, b, { x, z })].map(part => part / area(a, b, c));
        if (shares.every(share => share >= -1e-6))
          return a.y * shares[0] + b.y * shares[1] + c.y * shares[2];
      }
    return this.at(i, j).y;
  }

  // How much of its own colour the terra has at a point: none where it meets its neighbours.
  static ownness(name) {
    const fringe = noiseOf(chanceOf(`${name} fringe`), 4);
    return (x, z) => smooth(16.6, 13.4, (x ** 4 + z ** 4) ** 0.25 + (fringe(x, z) + 1) * 1.7 - 1.2) *
                     smooth(0, 1.2, fromEdge({ x, z }));
  }

  // `shades` are discs {x, z, radius} under what stands on it.
  toFacets(name, palette, shades) {
    const chance = chanceOf(`${name} paint`), wide = noiseOf(chance, 5.5), fine = noiseOf(chance, 2);
    const own = Relief.ownness(name), ground = new Facets();
    const paint = (point, steepness) => {
      const patch = smooth(0, 0.35, wide(point.x, point.z) + 0.45 * fine(point.x, point.z));
      const soil = mix(Dust, mix(palette.ground, palette.patches, patch), own(point.x, point.z));
      const cliff = mix(Rust, palette.cliffs, own(point.x, point.z));
      const overhead = Math.max(...this.around(point, 1).map(other => other.y - point.y));
      const shade = Math.max(0, ...shades.map(disc => smooth(disc.radius + 1.1, disc.radius * 0.5, distance(disc, point))));
      const inner = smooth(0, 1.2, fromEdge(point));
      return times(mix(soil, cliff, steepness), 1 - inner * (0.26 * shade + 0.24 * smooth(0.8, 3, overhead)));
    };
    for (const corners of this.triangles()) {
      const points = corners.map(({ x, y, z }) => [x, y, z]);
      const up = Math.abs(unit(cross(sub(points[1], points[0]), sub(points[2], points[0])))[1]);
      const light = chance(0.982, 1.018), steepness = 0.25 * smooth(0.99, 0.88, up) + 0.75 * smooth(0.8, 0.66, up);
      ground.add(points, corners.map(corner => times(paint(corner, steepness), light)), [0, 1, 0]);
    }
    return this.addSkirt(ground);
  }

  // Where two sides disagree about a corner, the neighbour sees this wall instead of a gap.
  addSkirt(ground) {
    const Foot = Low - 2;
    for (let k = 0; k < Cells; ++k)
      for (const [a, b] of [0, Cells].flatMap(end => [[this.at(k, end), this.at(k + 1, end)], [this.at(end, k), this.at(end, k + 1)]])) {
        const outward = a.i === b.i ? [a.x, 0, 0] : [0, 0, a.z];
        ground.add([[a.x, a.y, a.z], [b.x, b.y, b.z], [b.x, Foot, b.z]], Rust, outward);
        ground.add([[a.x, a.y, a.z], [b.x, Foot, b.z], [a.x, Foot, a.z]], Rust, outward);
      }
    return ground;
  }
}

module.exports = { Cells, Codes, Dust, Half, High, Low, Relief, Rust, Step, TrenchFloor, distance, fromEdge, profileAt };
