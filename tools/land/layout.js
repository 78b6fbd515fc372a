// Where everything stands on a terra. Both of its models are made from this one layout.
const { chanceOf, noiseOf } = require('./facets');
const { Half, Low, Relief, Step, distance, fromEdge } = require('./relief');
const { Things } = require('./things');

const Tries = 200;
const Margin = 1.6;    // along the sides nothing stands in the way
const Passage = 0.5;   // between two things
const LeastLevel = 130; // of the 625 points of the ground lie level and can be reached

// The discs of a terra whose height is given.
function levelsOf({ start, words }) {
  if (start)
    return [{ ...start, radius: 8, flat: Math.min(5, fromEdge(start) - 3) }];
  if (words.includes('Crater'))
    return [{ x: 0, y: Low, z: 0, radius: 6.8, flat: 0 }];
  return words.includes('Bunker') ? [{ x: 0, y: Low, z: 0, radius: 9, flat: 5.5 }] : [];
}

class Layout {
  constructor(terra, attempt) {
    const name = `${terra.id} ${attempt}`;
    this.terra = terra;
    this.chance = chanceOf(name);
    this.levels = levelsOf(terra);
    this.reliefOf = [name, terra.codes, terra.kind.relief * (1 - attempt / Tries), this.levels];
    this.relief = new Relief(...this.reliefOf);
    this.taken = this.levels.map(disc => ({ ...disc, radius: Math.max(disc.flat + 0.6, 4) }));
    this.things = [];
    this.markers = [];
  }

  // Tries until the terra can be crossed, and has room for a base.
  static of(terra) {
    for (let attempt = 0; attempt < Tries; ++attempt) {
      const layout = new Layout(terra, attempt);
      if (layout.fill())
        return layout;
    }
    throw new Error(`no ground was found that joins the sides of ${terra.id}`);
  }

  fill() {
    this.reached = this.relief.joins(this.levels);
    if (!this.reached || [...this.reached].filter(point => point.isLevel).length < LeastLevel * (this.terra.id.includes('Silver') ? 0.2 : 1) || !this.placeMarkers())
      return false;
    const wanted = this.terra.kind.things.filter(name => Things[name].radius);
    for (const name of wanted.sort((a, b) => Things[b].radius - Things[a].radius))
      this.placeThing(name);
    if (!this.relief.joins([...this.levels, ...this.markers]))
      return false;
    this.scatter(this.terra.kind.things.filter(name => !Things[name].radius));
    this.placeChest();
    this.placeLifts();
    if (this.terra.words.includes('Crater'))
      this.openCrater();
    return true;
  }

  // Its beast comes up, and people go down: the rim becomes less steep under what already stands there.
  openCrater() {
    const gentle = new Relief(...this.reliefOf, Step / 2), { relief } = this;
    for (const place of [...this.things, ...this.markers, ...this.litter])
      place.y += gentle.heightAt(place.x, place.z) - relief.heightAt(place.x, place.z);
    relief.points.forEach((point, i) => { point.y = gentle.points[i].y; });
    relief.cut = undefined;
  }

  isFree(place, radius) {
    return fromEdge(place) > radius + Margin && this.taken.every(other => distance(other, place) > other.radius + radius);
  }

  // Places that can be reached, in a random order, the level ones first.
  openPlaces(radius) {
    const places = [...this.reached].filter(point => this.isFree(point, radius));
    return places.map(point => [this.chance() + (point.isLevel ? 0 : 1), point]).sort((a, b) => a[0] - b[0]).map(([, point]) => point);
  }

  placeMarkers() {
    const { id, words, kind } = this.terra, isSilver = id.includes('Silver');
    const buildings = words.filter(word => word.startsWith('Terra') || word.startsWith('Landmark'));
    const turrets = Array(kind.name === 'Castle' ? 4 : 2).fill('BossTurret');
    // Nothing is built on special terras, so they bring their own places for a flag.
    const tags = [...buildings, 'SpawnPoint', 'SpawnPoint', 'SpawnPoint', 'SpawnBossPoint', ...turrets, ...(isSilver ? ['Flag', 'Flag'] : [])];
    return tags.every(tag => {
      const radius = buildings.includes(tag) ? 2.4 : tag === 'BossTurret' ? 0.8 : 1.4;
      const needsLevel = buildings.includes(tag) || tag === 'Flag';
      const isWide = point => !needsLevel || this.relief.around(point, radius > 2 ? 1 : 0).every(near => near.isLevel);
      const lair = tag === 'SpawnBossPoint' && !this.terra.start && !words.includes('Bunker') && this.levels[0]; // its room is locked
      const place = lair || this.openPlaces(radius).find(isWide);
      if (place) {
        const marker = { tag, x: place.x, y: place.y, z: place.z, radius };
        this.markers.push(marker);
        this.taken.push(marker);
      }
      return place;
    });
  }

  // Things gather at the feet of cliffs and beside each other, which leaves open ground between them.
  placeThing(name) {
    const thing = Things[name], scale = thing.role === 'block' && !thing.isFlat ? 1 : this.chance(0.85, 1.15);
    const radius = thing.radius * scale, needsLevel = thing.isFlat || thing.stacks || !['block', 'plant', 'scenery'].includes(thing.role);
    let best;
    for (let k = 0; k < 120; ++k) {
      const place = { x: this.chance(-Half, Half), z: this.chance(-Half, Half) };
      if (!this.isFree(place, radius * 0.8))
        continue;
      const under = [[0, 0], [1, 0], [-1, 0], [0, 1], [0, -1]].map(([a, b]) => this.relief.heightAt(place.x + a * radius * 0.85, place.z + b * radius * 0.85));
      if (Math.max(...under) - Math.min(...under) > (needsLevel ? 0.03 : Math.min(radius * 0.75, 0.9)))
        continue;
      const gap = Math.min(5, ...this.things.map(other => distance(other, place) - other.radius - radius));
      const rough = this.relief.around(this.relief.nearest(place), 2).some(point => !point.isLevel);
      const score = this.chance(0, 5) - Math.abs(gap - Passage) * 0.5 + (rough ? 1.2 : 0);
      if (!best || score > best.score)
        best = { ...place, y: Math.min(...under), score };
    }
    if (!best)
      return;
    const placed = { name, ...best, radius, scale, turn: Math.round(this.chance(0, 360)), variant: this.chance(0, 3) | 0 };
    this.things.push(placed);
    this.taken.push(placed);
    if (!thing.isFlat && !['litter', 'moss'].includes(thing.role))
      for (const point of this.relief.points.filter(point => distance(point, placed) < radius + 0.5))
        point.isBlocked = true;
  }

  // Its chance is its own, so that it moves nothing else.
  placeChest() {
    const chance = chanceOf(`${this.terra.id} chest`), isRich = chance() < 0.4;
    // A warehouse is wider than its marker tells, and would take each tap on a chest beside it.
    const houses = this.markers.filter(({ tag }) => tag === 'TerraWarehouse');
    const isCovered = point => houses.some(({ x, z }) => Math.max(Math.abs(point.x - x), Math.abs(point.z - z)) < 7);
    const places = [...this.reached].filter(point => point.isLevel && this.isFree(point, 0.8) && !isCovered(point));
    this.chest = isRich && places[chance(0, places.length) | 0];
  }

  // Where a short cliff parts two terraces: a pad at its foot and one on top. Who is carried comes out beside the other
  // pad, or it would take him straight back.
  placeLifts() {
    const Room = 0.8, Beside = 1.8;
    const open = [...this.reached].filter(point => point.isLevel && this.isFree(point, Room));
    const pairs = open.flatMap(foot => open.filter(top => top.y - foot.y > 2 && distance(top, foot) < 7).map(top => [foot, top]));
    const landingBy = (pad, other) =>
      open.filter(point => Math.abs(point.y - pad.y) < 0.1 && distance(point, pad) > Beside && distance(point, pad) < 2 * Beside)
        .sort((a, b) => distance(b, other) - distance(a, other))[0];
    this.lifts = [];
    for (const [foot, top] of pairs.sort((a, b) => distance(...a) - distance(...b)))
      if (landingBy(foot, top) && landingBy(top, foot)) {
        this.lifts = [{ at: foot, to: landingBy(top, foot) }, { at: top, to: landingBy(foot, top), isDown: true }];
        return;
      }
  }

  // What grows does so in patches; stones lie anywhere that isn't steep.
  scatter(names) {
    const patches = noiseOf(this.chance, 3.5), own = Relief.ownness(this.terra.id);
    this.litter = [];
    for (const name of names)
      for (let k = 0; k < 20; ++k) {
        const place = { x: this.chance(-14.8, 14.8), z: this.chance(-14.8, 14.8) };
        const isLiked = !Things[name].grows || patches(place.x, place.z) + own(place.x, place.z) > this.chance(0.5, 1.7);
        if (isLiked && this.relief.nearest(place).slope < 0.75) {
          this.litter.push({ name, ...place, y: this.relief.heightAt(place.x, place.z), turn: this.chance(0, 360), scale: 1 });
          break;
        }
      }
  }
}

module.exports = { Layout };
