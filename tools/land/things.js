// What stands on the land. Each thing has a role, the radius that it needs, and a shape for a source of chance and a
// kind's colours:
//   block    can be destroyed on the player's own land; its name tells the game by which drone. Its shape is white
//            and shared by all kinds, and takes the colour `tint`. There are three variants, which may differ in name
//   scenery  a part of the ground for good
//   plant    an object of its own, which the player's options can hide
//   litter   small, in nobody's way
const { Facets, block, colorOf, lathe, mix, stone, times } = require('./facets');

const White = [1, 1, 1], Bark = colorOf('#6E4A34'), Bone = colorOf('#E8DCC0'), Steel = colorOf('#8C98A8');
const Straw = colorOf('#D8BC78');

const all = (count, make) => Array.from({ length: count }, (_, i) => make(i)).reduce((sum, [part, place]) => sum.join(part, place), new Facets());
const ring = (angle, far, y = 0) => [Math.cos(angle) * far, y, Math.sin(angle) * far];
const flat = (color, light) => times(color, light);

function prism(height, radius, color, glows, sides = 5) {
  return lathe([[0, radius * 0.8, flat(color, 0.45)], [height * 0.75, radius, flat(color, 0.85)], [height, 0, mix(color, White, 0.45)]],
               { sides, glows });
}

function cluster(chance, count, height, color) {
  return all(count, i => {
    const size = i ? chance(0.35, 0.65) : 1, turn = i * 360 / (count - 1);
    return [prism(height * size, height * 0.13 * Math.sqrt(size), color, true),
            { at: [0, -0.1, 0], angles: [i ? chance(22, 42) : chance(0, 8), turn, 0] }];
  });
}

function blades(chance, count, height, color, spread = 0.5) {
  const tuft = new Facets();
  for (let i = 0; i < count; ++i) {
    const angle = chance(0, 2 * Math.PI), width = 0.035 + height * 0.05, tall = height * chance(0.6, 1);
    const tip = ring(angle, tall * chance(0.25, 1) * spread + 0.08, tall);
    const points = [ring(angle + 1.2, width * 1.3, -0.03), ring(angle - 1.2, width * 1.3, -0.03), tip];
    const colors = [flat(color, 0.7), flat(color, 0.7), mix(color, Straw, 0.3)];
    tuft.add(points, colors, ring(angle, -1, 0.5)).add(points, colors, ring(angle, 1, -0.5));
  }
  return tuft;
}

// Tapering pieces along a curve in the plane of x and y: ribs, arches, the frames of a hull.
function bow(from, to, pieces, radius, thickness, color, options) {
  return all(pieces, i => {
    const step = (to - from) / pieces, angle = from + (i + 0.5) * step, length = radius * Math.abs(step) * 1.2;
    const piece = lathe([[-length / 2, thickness(i / pieces), flat(color, 0.88)], [length / 2, thickness((i + 1) / pieces), color]], options);
    return [piece, { at: [Math.cos(angle) * radius, Math.sin(angle) * radius, 0], angles: [0, 0, angle * 180 / Math.PI + (step < 0 ? 180 : 0)] }];
  });
}

function column(chance, radius) {
  const rings = [[-0.2, 1, 0.6], [1.85, 0.9, 0.92], [2, 0.72, 1]];
  return lathe(rings.map(([y, far, light]) => [y, far * radius, flat(White, light)]), { rough: 0.04, chance });
}

function pillar(chance, height, color) {
  return block([1.1, 0.3, 1.1], color)
    .join(lathe([[0.3, 0.4, flat(color, 0.78)], [height, 0.34, color]], { sides: 8, rough: 0.03, chance }))
    .join(height > 2.6 ? block([0.95, 0.25, 0.95], color) : new Facets(), { at: [0, height, 0] });
}

function masonry(chance, length, rows, color) {
  const wall = new Facets();
  for (let row = 0; row < rows; ++row)
    for (let k = row * chance(0, 0.9) | 0, end = length - (row * chance(0.4, 1.1) | 0); k < end; ++k)
      wall.join(block([0.96, 0.55, 0.7], flat(color, chance(0.85, 1.05))),
                { at: [k - length / 2 + 0.25 + row % 2 * 0.5, row * 0.55, 0], angles: [0, chance(-4, 4), 0] });
  return wall;
}

const Things = {
  // ---- blocks ----
  Rock: { role: 'block', name: 'x_rock_crash', tint: 'rocks', radius: 0.9, component: 'RobotTagOnGround', shape: c => stone(c, 0.75, c(0.8, 1.2), White) },
  Boulder: { role: 'block', name: 'x_boulder_crash', tint: 'rocks', radius: 1.5, shape: c => stone(c, 1.3, c(1.4, 2), White, 7) },
  Crag: {
    role: 'block', name: 'x_skala_dont_crash', tint: colorOf('#6C84B4'), radius: 1.4,
    // The largest hide a chest: TerrainChanges.cpp.
    shape: c => all(3, i => [stone(c, 0.85 - i * 0.17, [3.4, 1.9, 1.1][i], White, 5), { at: ring(i * 2.4, i && 0.7), angles: [c(-9, 9), 0, c(-9, 9)] }]),
  },
  Loose: { role: 'block', name: 'x_rock_falling_', tint: colorOf('#E0B848'), radius: 0.9, restsOn: 'Column', shape: c => stone(c, 0.7, 0.75, White) },
  Cubes: { role: 'block', name: 'x_stone_cube_', tint: 'rocks', radius: 1.9, stacks: true, shape: () => block([1.1, 1.1, 1.1], White, { bevel: 0.1 }) },
  Column: {
    role: 'block', names: ['x_BLOCK_1000x1000', 'x_BLOCK_1000x1000', 'x_BLOCK_2000x1000'], tint: 'rocks', radius: 0.8, height: 2,
    shape: (c, k, variant) => variant < 2 ? column(c, 0.58) : all(2, i => [column(c, 0.48), { at: [i * 0.9 - 0.45, 0, 0] }]),
  },
  Puddle: {
    role: 'block', name: 'x_pool_boloto_', tint: kind => mix(kind.patches, colorOf('#38B4D0'), 0.65), radius: 1.5, isFlat: true, material: 'Pool',
    shape: c => new Facets().join(lathe([[0, 1.35, flat(White, 0.55)], [0.6, 1.15, White]], { sides: 9, rough: 0.16, chance: c }), { scale: [1, 0.07, 1] }),
  },
  Gold: {
    role: 'block', name: 'x_gold_crash', tint: White, radius: 0.8, component: 'TerraGoldRock',
    shape: c => stone(c, 0.55, 0.7, colorOf('#7A6454')).join(all(6, i => [
      prism(0.34, 0.13, colorOf('#FFC838'), true, 4), { at: ring(i * 1.05, 0.33, 0.42), angles: [45, 90 - i * 60, 0] }])),
  },
  Crystal: {
    role: 'block', names: ['Crystal_1x1_Stand_01', 'Crystal_1x1_Stand_02', 'Crystal_2x1_Stand_01'], tint: 'glow', radius: 1, component: 'TerraCrystall',
    shape: (c, k, variant) => cluster(c, 5, variant < 2 ? 1.7 : 2.5, White),
  },

  // ---- scenery ----
  Hoodoo: {
    role: 'scenery', radius: 1.5,
    shape: (c, k) => lathe([[-0.6, 1.5, 0.7], [0.9, 1, 0.95], [1.3, 1.05, 1.25], [2.4, 0.55, 0.85], [2.9, 0.6, 1.2], [3.1, 1.1, 0.8], [3.7, 0.8, 1.3]]
      .map(([y, far, light]) => [y, far, flat(k.cliffs, light * 1.1)]), { sides: 7, rough: 0.14, chance: c }),
  },
  Arch: {
    role: 'scenery', radius: 3.4,
    shape: (c, k) => bow(-0.15, Math.PI + 0.15, 7, 2.7, t => 0.5 + 1.5 * (t - 0.5) ** 2, flat(k.cliffs, 1.25), { sides: 5, rough: 0.14, chance: c }),
  },
  Spire: { role: 'scenery', radius: 1.6, shape: (c, k) => stone(c, 1.3, 0.6, k.cliffs).join(cluster(c, 6, 3.4, k.glow)) },
  Basalt: {
    role: 'scenery', radius: 1.9,
    shape: (c, k) => all(9, i => [lathe([[-0.5, 0.5, flat(k.rocks, 0.5)], [2.8 - i * 0.24 + c(-0.3, 0.3), 0.48, flat(k.rocks, c(1, 1.35))]]),
                                  { at: ring(i * 2.4, Math.sqrt(i) * 0.52) }]),
  },
  Vent: {
    role: 'scenery', radius: 1.4, effect: 'Prefabs/Terras/Steam',
    shape: (c, k) => lathe([[-0.2, 1.5, flat(k.cliffs, 0.9)], [1.05, 0.62, k.rocks], [0.8, 0.42, k.glow]], { sides: 7, rough: 0.09, chance: c })
      .join(lathe([[0.85, 0.5, k.glow], [0.93, 0.2, mix(k.glow, White, 0.5)]], { sides: 7, glows: true })),
  },
  Pillar: { role: 'scenery', radius: 0.8, shape: (c, k) => pillar(c, c(1, 3.6), k.rocks) },
  Gate: {
    role: 'scenery', radius: 2.6,
    shape: (c, k) => all(2, i => [pillar(c, 3.2, k.rocks), { at: [i * 3.6 - 1.8, 0, 0] }])
      .join(block([4.8, 0.5, 0.9], k.rocks), { at: [0, 3.45, 0] })
      .join(block([0.7, 0.3, 0.96], k.glow, { glows: true }), { at: [0, 3.55, 0] }),
  },
  Wall: { role: 'scenery', radius: 2.1, shape: (c, k) => masonry(c, 4, 3, k.rocks) },
  Tower: {
    role: 'scenery', radius: 1.6,
    shape: (c, k) => lathe([[-0.3, 1.45, 0.6], [3, 1.05, 0.9], [3.3, 1.4, 0.8], [3.9, 1.4, 1.1]].map(([y, far, light]) => [y, far, flat(k.rocks, light)]), { sides: 8 })
      .join(all(4, i => [block([0.6, 0.5, 0.6], k.rocks), { at: ring(i * Math.PI / 2, 1, 3.9) }]))
      .join(prism(1.1, 0.3, k.glow, true), { at: [0, 3.9, 0] }),
  },
  Hull: {
    role: 'scenery', radius: 3, effect: 'Prefabs/Terras/Steam',
    shape: (c, k) => new Facets().join(
      lathe([[-2.6, 0.2, Steel], [-1.6, 1.15, Steel], [-0.2, 1.4, Bone], [-0.15, 1.42, colorOf('#D85A30')], [0.6, 1.42, colorOf('#D85A30')],
             [0.65, 1.4, Bone], [2, 1.3, Steel], [2.6, 0.95, flat(Steel, 0.5)], [2.3, 0.7, flat(Steel, 0.2)]], { sides: 8 })
        .join(lathe([[2.3, 0.6, k.glow], [2.42, 0.3, White]], { sides: 8, glows: true }))
        .join(all(3, i => [block([0.12, 1.5, 3.9], Steel, { bevel: 0.03 }), { at: [0, 0.8, 0], angles: [0, i * 60, 0] }])),
      { at: [0, 0.75, 0], angles: [c(62, 72), 0, 0] }),
  },
  Mast: {
    role: 'scenery', radius: 0.7,
    shape: (c, k) => block([0.9, 0.45, 0.9], Steel).join(
      lathe([[0, 0.12, flat(Steel, 0.6)], [3.2, 0.06, Steel]], { sides: 4 })
        .join(block([1.3, 0.08, 0.1], Steel, { bevel: 0 }), { at: [0, 2.6, 0] })
        .join(prism(0.35, 0.13, k.glow, true), { at: [0, 3.2, 0] }), { at: [0, 0.4, 0], angles: [c(0, 12), 0, 0] }),
  },
  Ribs: {
    role: 'scenery', radius: 3,
    shape: c => all(10, i => {
      const size = 2.1 - Math.abs((i >> 1) - 1.5) * 0.27;
      return [bow(-0.1, 1.3, 4, size, t => 0.2 - 0.15 * t, Bone, { sides: 5 }), { at: [0, 0, (i >> 1) * 1.05 - 2.1], angles: [0, i % 2 * 180, 0], scale: [1, 1.3, 1] }];
    }),
  },
  Skull: {
    role: 'scenery', radius: 1.3,
    shape: c => stone(c, 0.75, 0.95, Bone).join(block([0.7, 0.5, 0.9], Bone, { bevel: 0.15 }), { at: [0, 0, 0.75] })
      .join(all(2, i => [block([0.22, 0.2, 0.2], [0.08, 0.05, 0.05], { bevel: 0 }), { at: [i * 0.56 - 0.28, 0.52, 0.52] }]))
      .join(all(2, i => [bow(-1.4, 0.5, 4, 0.8, t => 0.17 - 0.16 * t, Bone, { sides: 5 }), { at: [0.4 - i * 0.8, 1.4, 0], angles: [0, i * 180, 0] }])),
  },

  // ---- plants ----
  Pine: {
    role: 'plant', radius: 0.9,
    shape: (c, k) => lathe([[-0.2, 0.2, flat(Bark, 0.7)], [1.5, 0.13, Bark]], { sides: 5 }).join(all(3, i => [
      lathe([[0.1, 0.1, flat(k.leaves, 0.4)], [0, 1.15 - i * 0.28, flat(k.leaves, 0.7 + i * 0.1)], [1.4, 0, mix(k.leaves, Straw, 0.25)]], { sides: 7, rough: 0.1, chance: c }),
      { at: [0, 1.1 + i * 0.72, 0] }])),
  },
  Umbrella: {
    role: 'plant', radius: 1,
    shape: (c, k) => lathe([[-0.2, 0.24, flat(Bark, 0.7)], [1.2, 0.14, Bark, 0.2], [2.6, 0.1, Bark, -0.1]], { sides: 5 })
      .join(all(3, i => [stone(c, 1.15 - i * 0.22, 0.6, flat(k.leaves, 1 + i * 0.08), 7), { at: ring(i * 2.6, i && 0.95, 2.7 - i * 0.3) }])),
  },
  Cactus: {
    role: 'plant', radius: 0.6,
    shape: (c, k) => all(3, i => {
      const tall = i ? c(0.7, 1) : c(1.7, 2.3), far = i ? 0.15 : 0.24;
      const stem = lathe([[0, far * 0.7, flat(k.leaves, 0.65)], [tall * 0.3, far, flat(k.leaves, 0.9)], [tall * 0.9, far, k.leaves], [tall, far * 0.4, colorOf('#F08AA0')]]);
      return [stem, { at: [i && (i * 2 - 3) * 0.15, i * 0.4, 0], angles: [0, 0, i && (3 - i * 2) * 32] }];
    }),
  },
  Toadstool: {
    role: 'plant', radius: 0.9,
    shape: (c, k) => lathe([[-0.2, 0.36, flat(Bone, 0.6)], [1, 0.18, Bone, 0.12], [2.1, 0.22, Bone]])
      .join(lathe([[2.1, 0.2, k.glow], [1.98, 1.3, flat(k.leaves, 0.75)], [2.5, 0.95, k.leaves], [2.75, 0.35, mix(k.leaves, White, 0.25)]], { sides: 9, rough: 0.05, chance: c }))
      .join(all(6, i => [lathe([[0, 0.13, k.glow], [0.1, 0.06, k.glow]], { sides: 5, glows: true }), { at: ring(i * 1.05, 0.85 - i % 2 * 0.3, 2.53 + i % 2 * 0.12) }])),
  },
  Snag: {
    role: 'plant', radius: 0.6,
    shape: (c, k) => lathe([[-0.2, 0.34, flat(Bark, 0.55)], [0.5, 0.19, flat(Bark, 0.8)], [1.7, 0.13, Bark, 0.2], [2.8, 0.02, Bark, -0.1]], { sides: 5 })
      .join(all(4, i => [lathe([[0, 0.08, Bark], [1.1, 0.02, k.leaves, 0.2]], { sides: 4 }), { at: [0.1, 1 + i * 0.35, 0], angles: [c(40, 70), i * 137, 0] }])),
  },
  Bush: {
    role: 'plant', radius: 0.5, isFlat: true,
    shape: (c, k) => all(3, i => [stone(c, 0.45 - i * 0.09, 0.6 - i * 0.12, flat(k.leaves, 0.9 + i * 0.12), 5), { at: ring(i * 2.2, i && 0.42, 0.08) }]),
  },

  // ---- litter ----
  Paving: {
    role: 'litter', radius: 2.4,
    shape: (c, k) => all(25, i => [c() < 0.72 ? block([0.86, 0.06, 0.86], flat(k.rocks, c(0.8, 1.02)), { bevel: 0 }) : new Facets(),
                                   { at: [(i % 5 - 2) * 0.94, 0, ((i / 5 | 0) - 2) * 0.94], angles: [0, c(-3, 3), 0] }]),
  },
  Pebble: { role: 'litter', shape: (c, k) => lathe([[-0.03, c(0.08, 0.24), flat(k.rocks, 0.75)], [c(0.06, 0.16), 0.05, k.rocks]], { sides: 4, rough: 0.25, chance: c }) },
  Tuft: { role: 'litter', grows: true, shape: (c, k) => blades(c, 4, c(0.25, 0.5), mix(k.leaves, k.patches, 0.4)) },
  Dry: { role: 'litter', grows: true, shape: c => blades(c, 4, c(0.2, 0.42), Straw, 0.9) },
  Reed: { role: 'litter', grows: true, shape: (c, k) => blades(c, 4, c(0.6, 1), k.leaves, 0.2) },
  Flower: {
    role: 'litter', grows: true,
    shape: (c, k) => blades(c, 2, 0.25, k.leaves).join(lathe([[0.22, 0.09, c() < 0.5 ? k.glow : colorOf('#F07890')], [0.26, 0, White]], { sides: 5 })),
  },
  Sprout: {
    role: 'litter', grows: true,
    shape: (c, k) => (tall => lathe([[0, 0.03, Bone], [tall, 0.025, Bone]], { sides: 3 })
      .join(lathe([[tall, tall * 0.5, flat(k.glow, 0.7)], [tall * 1.35, 0, k.glow]], { sides: 5, glows: true })))(c(0.14, 0.34)),
  },
  Shard: { role: 'litter', grows: true, shape: (c, k) => new Facets().join(prism(c(0.2, 0.55), 0.07, k.glow, true, 3), { angles: [c(0, 35), 0, 0] }) },
  Ember: { role: 'litter', grows: true, shape: (c, k) => lathe([[0, c(0.06, 0.2), flat(k.glow, 0.55)], [0.06, 0, mix(k.glow, Straw, 0.4)]], { sides: 4, rough: 0.4, chance: c, glows: true }) },
  Scrap: { role: 'litter', shape: c => new Facets().join(block([c(0.2, 0.7), 0.05, c(0.15, 0.4)], c() < 0.3 ? colorOf('#D85A30') : Steel, { bevel: 0 }), { angles: [c(0, 25), 0, 0] }) },

  // ---- things with a life of their own (terras.js) ----
  Moss: { role: 'moss', radius: 1.3 },
  Fort: { role: 'fort', radius: 2.4 },
  Pistons: { role: 'pistons', radius: 3.6 },
};

module.exports = { Things, White, blades, ring };
