// The two models of a terra. The gray one, of foreign land, is one faded mesh and carries the markers; in the full
// one every block is an object that a drone can destroy.
const { Facets, add, block, chanceOf, colorOf, hexOf, lathe, mix, times, turned } = require('./facets');
const { Layout } = require('./layout');
const { boxAround, mesh, object, renderer, template, transform } = require('./output');
const { fromEdge, Half, Low } = require('./relief');
const { Things, White, ring } = require('./things');

const Ash = colorOf('#9A8884');
const Solid = 'Layer = 12  Tag = Ground', Passable = 'Tag = NoNavigation';
const Cover = 0.012; // the gray model lies this far above the full one, from which it dissolves
const CubeSize = 1.1;

const faded = color => mix(color, times(Ash, 0.45 + color[0] * 0.3 + color[1] * 0.55 + color[2] * 0.15), 0.5);
const pointOf = ({ x, y, z }) => [x, y, z];
const placeOf = thing => ({ at: pointOf(thing), angles: [0, thing.turn, 0], scale: thing.scale });

function paletteOf(kind, isGray) {
  const fade = (name, color) => !isGray ? color : name === 'glow' ? mix(color, faded(color), 0.5) : faded(color);
  return Object.fromEntries(Object.entries(kind.colors).map(([name, color]) => [name, fade(name, color)]));
}

const blockShape = ({ name, variant }) => Things[name].shape(chanceOf(`${name} ${variant}`), undefined, variant);

function tintOf({ name }, palette, isGray) {
  const { tint } = Things[name];
  return typeof tint === 'string' ? palette[tint] : typeof tint === 'function' ? tint(palette) : isGray ? faded(tint) : tint;
}

// A place for blocks may hold several: a heap of cubes, a loose rock on its column.
function blocksOf(thing, chance) {
  const { stacks, restsOn } = Things[thing.name];
  if (restsOn)
    return [{ ...thing, name: restsOn }, { ...thing, y: thing.y + Things[restsOn].height + 0.2 }];
  if (!stacks)
    return [thing];
  const heap = [[-0.5, 0, -0.5], [0.5, 0, -0.5], [-0.5, 0, 0.5], [-0.5, 1, -0.5], [0.6, 0, 0.7]].slice(0, chance(2, 6) | 0);
  return heap.map(cell => {
    const [x, y, z] = add(pointOf(thing), turned(times(cell, [CubeSize + 0.08, CubeSize, CubeSize + 0.08]), [0, thing.turn, 0]));
    return { ...thing, x, y, z, turn: thing.turn + chance(-5, 5) };
  });
}

function blockObject(thing, palette) {
  const { name, names, component, material = 'Stone', isFlat } = Things[thing.name];
  return object(name ?? names[thing.variant], 'Tag = Destroy',
                transform(pointOf(thing), thing.turn, thing.scale),
                renderer(mesh(`${thing.name}${thing.variant}`, () => blockShape(thing)), material, tintOf(thing, palette)),
                isFlat || Things[thing.name].stacks ? boxAround(blockShape(thing).bounds()) : '+ MeshCollider  IsConvex = true',
                component ? `+ ${component}` : []);
}

function plantObject(thing, kind, isGray) {
  const name = `${kind.name}${isGray ? 'Gray' : ''}${thing.name}${thing.variant % 2}`;
  const shape = () => Things[thing.name].shape(chanceOf(`${thing.name} ${thing.variant % 2}`), paletteOf(kind, isGray));
  return object(thing.name, Things[thing.name].isFlat ? Passable : '', transform(pointOf(thing), thing.turn, thing.scale),
                renderer(mesh(name, shape), 'Leaves'));
}

// ---- things with a life of their own ----

function mossObject(thing, index, palette) {
  const patch = () => new Facets().join(lathe([[0, 1.3, times(White, 0.7)], [0.5, 0.9, White]], { sides: 9, rough: 0.15, chance: chanceOf('Moss') }), { scale: [1, 0.1, 1] });
  return object(`PLESEN_${index}`, Passable, transform(pointOf(thing), thing.turn), renderer(mesh('Moss', patch), 'Leaves', palette.leaves),
                '+ BoxCollider  Size = (2, 0.1, 2)');
}

function fortObject(thing, palette) {
  const cells = [[-1.5, 0, 0], [-0.5, 0, 0], [0.5, 0, 0], [1.5, 0, 0], [1.5, 0, 1], [-1.5, 0, 1], [-1.5, 1, 0], [1.5, 1, 0], [0.5, 1, 0]];
  const shape = () => block([0.98, 1, 0.98], White, { bevel: 0.05 }).join(block([0.3, 0.12, 1], colorOf('#FFD159'), { bevel: 0, glows: true }), { at: [0, 0.6, 0] });
  return object('Fort', '', transform(pointOf(thing), thing.turn), '+ TerraBuildingProfile', cells.map((cell, i) =>
    object(`Brick${i}`, 'Layer = 13  Tag = Destroy', transform(cell), renderer(mesh('Brick', shape), 'Stone', palette.rocks), boxAround(shape().bounds()))));
}

// Beside a fort stands its turret. On land that was taken the player may put it up again.
const besideFort = fort => transform(add(pointOf(fort), turned([0, 0, 1.3], [0, fort.turn, 0])), fort.turn);
const turretObject = fort => object('Turret', 'From = Prefabs/Buildings/TerraTurret', besideFort(fort), '+ TerraBuildingInitiator');
const spotObject = fort => object('TurretSpot', 'Active = false', besideFort(fort), '+ TerraBuildingInstancer');

// Rings of columns that rest almost wholly in the ground until they rise.
function pistonsObject(thing, palette) {
  const shape = () => lathe([[-2.8, 0.45, times(palette.rocks, 0.5)], [0.1, 0.45, palette.rocks]]).join(lathe([[0.1, 0.3, palette.glow], [0.16, 0.2, White]], { glows: true }));
  const column = at => object('Column', Passable, transform(at), renderer(mesh('Piston', shape), 'Stone'));
  return object('Pistons', '', transform(pointOf(thing)), '+ TerraSpecialCovcheg', [1, 6, 12].map((count, group) =>
    object(`Group${group}`, '', Array.from({ length: count }, (_, i) => column(ring(i / count * 2 * Math.PI, group * 1.4))))));
}

// Between the pillars of a gate. A tap lets it sink into the ground for a while.
function gateObject(thing, palette) {
  const leaf = () => block([2.6, 2.1, 0.3], times(White, 0.9)).join(block([2.62, 0.16, 0.34], colorOf('#FFD159'), { bevel: 0, glows: true }), { at: [0, 1.5, 0] });
  return object('GateLeaf', 'Layer = 13', transform(pointOf(thing), thing.turn, thing.scale), renderer(mesh('GateLeaf', leaf), 'Stone', palette.rocks),
                boxAround(leaf().bounds()), '+ SimpleDoorController');
}

// A room in the hollow in the middle. Its roof goes while the hero is inside.
function bunkerObject(palette) {
  const Size = 8, Height = 3, concrete = palette.rocks;
  const part = (name, size, at, ...more) => object(name, 'Layer = 13', transform(at), renderer(mesh(`Bunker${name}`, () => block(size, White)), 'Stone', concrete),
                                                    boxAround(block(size, White).bounds()), ...more);
  return object('Bunker', '', transform([0, Low, 0]),
                part('Back', [Size, Height, 0.5], [0, 0, Size / 2]),
                [-1, 1].map(side => [part('Side', [0.5, Height, Size], [side * Size / 2, 0, 0]), part('Front', [2.8, Height, 0.5], [side * 2.6, 0, -Size / 2])]),
                part('Door', [2.4, 2.2, 0.3], [0, 0, -Size / 2], '+ SimpleBunkerDoorController  availability = true'),
                // A porch: its roof is the next storey, and goes while somebody stands on its floor.
                part('Sill', [5, 0.1, 3.4], [0, 0.02, -Size / 2 - 2], '+ LevelCelling'),
                object('Porch', 'Layer = 13  Tag = NotHide', transform([0, Height - 0.3, -Size / 2 - 2]), boxAround(porch().bounds()),
                       renderer(mesh('BunkerPorch', porch), 'Stone', concrete), '+ LevelCelling  levelIndex = 1'),
                object('Room', '', `+ BoxCollider  Center = (0, 1.2, 0)  Size = (${Size - 1}, 2.4, ${Size - 1})`, '+ BunkerRoomController  TurnOffHider = true',
                       object('Roof', 'Layer = 13', transform([0, Height, 0]), renderer(mesh('BunkerRoof', bunkerRoof), 'Stone', concrete), boxAround(block([Size + 0.8, 0.4, Size + 0.8], White).bounds()))),
                // It would stand between the camera and who has climbed down into the hollow.
                object('Lookout', 'Layer = 13  Tag = NoNavigation', transform([0, Height + 0.4, 0.4]), renderer(mesh('BunkerLookout', lookout), 'Stone', concrete),
                       `+ BunkerFloorController  HideLevel = ${Low + 1}`));
}

// A roof on posts over the hollow of a terra's south-eastern corner, level with the land above it. Below it demons come
// up. Whoever stands there is seen, as things above the hero's head are hidden.
function cellarObject(palette) {
  const Size = 11, Thickness = 0.4, Top = -Low, far = Size / 2 - 0.6, dark = times(White, 0.7);
  const post = () => block([0.8, Top - Thickness, 0.8], White).join(block([1.2, 0.5, 1.2], dark));
  const roof = () => [-4, -1.35, 1.35, 4].reduce((sum, x) => sum.join(block([0.5, 0.12, Size], dark, { bevel: 0 }), { at: [x, Thickness - 0.12, 0] }),
                                                 block([Size, Thickness - 0.06, Size], White));
  return object('Cellar', '', transform([8.4, Low, -9]),
                [[-1, -1], [-1, 1], [1, -1], [1, 1]].map(([x, z]) =>
                  object('Post', 'Layer = 13', transform([x * far, 0, z * far]), renderer(mesh('CellarPost', post), 'Stone', palette.rocks), boxAround(post().bounds()))),
                object('Roof', 'Layer = 13  Tag = NoNavigation', transform([0, Top - Thickness, 0]), renderer(mesh('CellarRoof', roof), 'Stone', palette.rocks),
                       boxAround(roof().bounds())));
}

// A post under a canopy, with a rail around it and a lamp on top.
function lookout() {
  const post = [-1.5, 1.5].flatMap(x => [-1.2, 1.2].map(z => [x, 0, z])), steel = times(White, 0.7);
  return post.reduce((sum, at) => sum.join(block([0.16, 2.1, 0.16], steel, { bevel: 0 }), { at }), new Facets())
    .join(block([3.6, 0.18, 3], White), { at: [0, 2.1, 0] })
    .join(block([3.2, 0.1, 0.1], steel, { bevel: 0 }), { at: [0, 0.8, -1.2] })
    .join(block([3.2, 0.1, 0.1], steel, { bevel: 0 }), { at: [0, 0.8, 1.2] })
    .join(lathe([[0, 0.1, steel], [1.5, 0.05, steel]], { sides: 5 }), { at: [1.1, 2.28, 0.8] })
    .join(block([0.24, 0.24, 0.24], colorOf('#FFD159'), { bevel: 0, glows: true }), { at: [1.1, 3.7, 0.8] });
}

const porch = () => block([6, 0.3, 3.6], White).join(block([5.4, 0.12, 0.3], colorOf('#FFD159'), { bevel: 0, glows: true }), { at: [0, 0.3, -1.4] });

// Ribs, a hatch with a lamp, and two vents, so that it is seen as a building from above.
function bunkerRoof() {
  const side = 8.8, roof = block([side, 0.4, side], White), dark = times(White, 0.6);
  for (const x of [-4.1, -1.4, 1.4, 4.1])
    roof.join(block([0.45, 0.22, side], times(White, 0.82)), { at: [x, 0.4, 0] });
  roof.join(lathe([[0, 1.15, dark], [0.3, 1.05, dark], [0.34, 0.9, times(White, 0.9)]], { sides: 8 }), { at: [0, 0.4, -2] });
  roof.join(block([0.3, 0.12, 0.3], colorOf('#FFD159'), { bevel: 0, glows: true }), { at: [0, 0.74, -2] });
  for (const x of [-2.7, 2.7])
    roof.join(block([1.1, 0.7, 1.1], dark, { bevel: 0.12 }), { at: [x, 0.4, 2.4] });
  return roof;
}

// It guards what the ark has left behind.
function anomalyObject({ x, y, z }) {
  return object('Anomaly', 'From = Prefabs/Enviroment/Anomaly', transform([x, y + 0.6, z]));
}

function liftObject({ at, to, isDown }) {
  return object('Lift', 'From = Prefabs/Enviroment/Lift  Layer = 13  Tag = NoNavigation', transform(pointOf(at)), isDown ? '+ Lift  JumpDown = true' : [],
                object('Aim', '', transform([to.x - at.x, to.y - at.y, to.z - at.z])));
}

const MarkerSizes = { SpawnPoint: 5, SpawnBossPoint: 6 }; // metres over which mobs are spread

function markerObject(marker, palette) {
  const landmark = marker.tag.match(/^Landmark\((\w+)\)$/)?.[1];
  if (!landmark)
    return object(marker.tag, '', transform(pointOf(marker)), `+ TerraTag  Tag = ${marker.tag}  Size = ${MarkerSizes[marker.tag] ?? 1}`);
  const part = name => [`+ MeshRenderer  Mesh = Meshes/World/${name}  Materials = [shaders/Painted, shaders/Lamp]  Tint = ${hexOf(palette.glow)}`, '+ MeshCollider'];
  return object(landmark, '', transform(pointOf(marker), 0, 1.4), part(landmark), object('Slab', '', part('Slab')));
}

// ---- the models ----

function joinBlocks(ground, blocks, palette, isGray) {
  for (const thing of blocks)
    ground.join(blockShape(thing), { ...placeOf(thing), scale: thing.scale * 1.02, paint: color => times(color, tintOf(thing, palette, isGray)) });
}

function model(terra, layout, isGray) {
  const palette = paletteOf(terra.kind, isGray), chance = chanceOf(terra.id), name = `${isGray ? 'Gray' : 'Full'}/${terra.id}`;
  const ofRole = role => layout.things.filter(thing => Things[thing.name].role === role);
  const blocks = ofRole('block').flatMap(thing => blocksOf(thing, chance));
  const shades = layout.things.filter(thing => !Things[thing.name].isFlat && Things[thing.name].role !== 'litter' && thing.radius < 2.2);
  const merged = things => things.reduce((sum, thing) => sum.join(Things[thing.name].shape(chance, palette), placeOf(thing)), new Facets());

  const ground = layout.relief.toFacets(terra.id, palette, shades);
  for (const facet of isGray ? ground.all : []) // not on its rim, where a step would show as a line
    facet.points = facet.points.map(([x, y, z]) => [x, y + (fromEdge({ x, z }) > 0.01 ? Cover : 0), z]);
  ground.join(merged(ofRole('scenery')));
  if (isGray)
    joinBlocks(ground, blocks, palette, true);
  const litter = merged([...ofRole('litter'), ...layout.litter]);
  const isLandmark = marker => marker.tag.startsWith('Landmark');
  const hollows = layout.relief.points.filter(point => point.isLevel && point.y < Low + 0.1).filter((_, i) => i % 17 === 0);

  template(`Prefabs/Terras/${name}`, object(terra.id, 'Static = true',
    isGray && terra.kind.name === 'Pit' ? '+ PitBossSpawnHelper' : [],
    object('Ground', Solid, renderer(mesh(name, () => ground), 'Land'), '+ MeshCollider'),
    object('Litter', Passable, `${renderer(mesh(`${name}_Litter`, () => litter), 'Leaves')}  CastsShadow = false`),
    object('Plants', '', ofRole('plant').map(thing => plantObject(thing, terra.kind, isGray))),
    layout.things.filter(thing => Things[thing.name].effect).map(thing => object('Steam', `From = ${Things[thing.name].effect}`, transform([thing.x, thing.y + 1, thing.z]))),
    layout.markers.filter(marker => isGray || isLandmark(marker)).map(marker => markerObject(marker, palette)),
    ofRole('pistons').map(thing => pistonsObject(thing, terra.kind.colors)),
    isGray && terra.kind.name === 'Ark' ? anomalyObject(layout.markers.find(marker => marker.tag === 'SpawnPoint')) : [],
    terra.words.includes('Bunker') ? bunkerObject(palette) : [],
    isGray ? ofRole('fort').map(thing => fortObject(thing, terra.kind.colors)) : [
      object('Blocks', '', blocks.map(thing => blockObject(thing, palette))),
      ofRole('moss').map((thing, i) => mossObject(thing, i, palette)),
      layout.lifts.map(liftObject),
      hollows.map((point, i) => object(`WOOD_MARKER_${i}`, '', transform([point.x, 0, point.z]))),
    ],
    // On both models, as it is found before the terra is taken, and stays.
    layout.chest ? object('Chests', '', '+ ChestsLoadController', object('BoxPosition', '', transform(pointOf(layout.chest), terra.id.length * 40))) : [],
    // Behind the others, whose places stored changes name.
    layout.things.filter(thing => thing.name === 'Gate').map(thing => gateObject(thing, palette)),
    ofRole('fort').map(isGray ? turretObject : spotObject),
    terra.words.includes('Cellar') ? cellarObject(palette) : []));
}

function writeTerra(terra) {
  const layout = Layout.of(terra);
  model(terra, layout, true);
  model(terra, layout, false);
}

// For developers who ask what a terra costs: the same land as one mesh, in both looks, and its bare ground with about
// one and two thousand triangles.
function writeTestTerras(kind) {
  const terra = { id: '0-0-0-0_Test', codes: ['0', '0', '0', '0'], kind, words: [] }, layout = Layout.of(terra);
  const write = (name, shape) => template(`Prefabs/Terras/Test/${name}`, object(name, 'Static = true',
    object('Ground', Solid, renderer(mesh(`Test/${name}`, () => shape), 'Land'), '+ MeshCollider')));
  const whole = isGray => {
    const palette = paletteOf(kind, isGray), chance = chanceOf(terra.id), land = layout.relief.toFacets(terra.id, palette, []);
    const things = layout.things.filter(thing => ['scenery', 'plant', 'litter'].includes(Things[thing.name].role));
    for (const thing of things)
      land.join(Things[thing.name].shape(chance, palette), placeOf(thing));
    joinBlocks(land, layout.things.filter(thing => Things[thing.name].role === 'block').flatMap(thing => blocksOf(thing, chance)), palette, isGray);
    return land;
  };
  const bare = (cells, isGray) => {
    const palette = paletteOf(kind, isGray), land = new Facets(), step = 2 * Half / cells;
    const at = (i, j) => (([x, z]) => [x, layout.relief.heightAt(x, z), z])([i * step - Half, j * step - Half].map(value => Math.min(value, Half - 0.001)));
    for (let i = 0; i < cells; ++i)
      for (let j = 0; j < cells; ++j)
        for (const points of [[at(i, j), at(i + 1, j), at(i + 1, j + 1)], [at(i, j), at(i + 1, j + 1), at(i, j + 1)]])
          land.add(points, (i + j) % 2 ? palette.ground : palette.patches, [0, 1, 0]);
    return land;
  };
  write('TerraCaptured', whole(false));
  write('TerraUncaptured', whole(true));
  write('Terra1k', bare(22, true));
  write('Terra1kCaptured', bare(22, false));
  write('Terra2k', bare(31, true));
}

// The trees that the game plants itself. It turns each by -90 degrees about x.
function writePlants(kinds) {
  const Sizes = { Big: [1.15, 'Pine', 'Umbrella'], Medium: [0.7, 'Pine', 'Umbrella'], Small: [1, 'Bush', 'Cactus'], Wall: [1.4, 'Bush'] };
  for (const [folder, [scale, ...names]] of Object.entries(Sizes))
    for (const name of names) {
      const shape = () => Things[name].shape(chanceOf(name), kinds.get('Grove').colors);
      template(`Prefabs/Plants/${folder}/${name}`, object(name, '', folder === 'Big' ? '+ TreeLight' : [], object('Model', Passable,
        `+ Transform  Rotation = (90, 0, 0)  Scale = (${scale}, ${scale}, ${scale})`, renderer(mesh(`Planted${name}`, shape), 'Leaves'))));
    }
  for (const [name, thing, kind] of [['Meadow', 'Tuft', 'Grove'], ['Reeds', 'Reed', 'Swamp'], ['Sprouts', 'Sprout', 'Fungi'], ['Flowers', 'Flower', 'Grove']]) {
    const chance = chanceOf(name), patch = new Facets();
    for (let i = 0; i < 12; ++i)
      patch.join(Things[thing].shape(chance, kinds.get(kind).colors), { at: ring(i * 2.4, Math.sqrt(i) * 0.27) });
    template(`Prefabs/Plants/Grass/${name}`, object(name, Passable, `${renderer(mesh(name, () => patch), 'Leaves')}  CastsShadow = false`));
  }
}

// Cracks in the ground: dark branching lines.
function writeFaults() {
  for (let number = 1; number <= 6; ++number) {
    const chance = chanceOf(`Fault ${number}`), crack = new Facets();
    const branch = (from, angle, width, left) => {
      const to = add(from, ring(angle, chance(0.25, 0.45))), next = left ? width * 0.72 : 0;
      const [a, b, c, d] = [[from, width], [from, -width], [to, -next], [to, next]].map(([at, far]) => add(at, ring(angle + Math.PI / 2, far)));
      crack.add([a, b, c], White, [0, 1, 0]).add([a, c, d], White, [0, 1, 0]);
      for (let k = 0; left && k < (chance() < 0.3 ? 2 : 1); ++k)
        branch(to, angle + chance(-0.9, 0.9), next, left - 1);
    };
    for (let arm = 0; arm < 2 + number % 2; ++arm)
      branch([0, 0.03, 0], arm * 2.5 + chance(), 0.05, 3);
    template(`Prefabs/Enviroment/Fault${number}`, object(`Fault${number}`, 'Layer = 21',
      `+ MeshRenderer  Mesh = ${mesh(`Fault${number}`, () => crack)}  Materials = [shaders/Bright]  Tint = #1C0C0880  CastsShadow = false`));
  }
}

module.exports = { writeFaults, writePlants, writeTerra, writeTestTerras };
