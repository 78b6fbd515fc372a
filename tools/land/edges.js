// Where the land ends: cliffs that fall into the dust, buttresses at their corners, stacks that rise out of the depth,
// and the four quarters of a tunnel's trench. The game reads each piece's purpose from its name.
const { Facets, chanceOf, colorOf, lathe, mix, noiseOf, stone, times } = require('./facets');
const { mesh, object, renderer, template } = require('./output');
const { Cells, Codes, Dust, Half, High, Low, Rust, TrenchFloor, profileAt } = require('./relief');

const Abyss = -24;
const Deep = times(Rust, 0.45), Steel = colorOf('#6C7888'), Energy = colorOf('#00E8FF');

function write(folder, name, shape) {
  template(`Prefabs/Terras/${folder}/${name}`, object(name, 'Layer = 12  Static = true', renderer(mesh(`Edges/${name}`, () => shape), 'Land')));
}

// Rows of points, joined by facets that look up and towards +x.
function sheet(rows, chance) {
  const face = new Facets();
  for (let row = 0; row + 1 < rows.length; ++row)
    for (let k = 0; k + 1 < rows[row].length; ++k) {
      const [a, b, c, d] = [rows[row][k], rows[row][k + 1], rows[row + 1][k + 1], rows[row + 1][k]];
      for (const corners of [[a, b, c], [a, c, d]]) {
        const light = chance(0.92, 1.08);
        face.add(corners.map(corner => corner.at), corners.map(corner => times(corner.color, light)), [1, 0.3, 0]);
      }
    }
  return face;
}

// Along the west of an open cell, below the east side of a terra. Its ends draw back to the corners.
function plug(code, chance) {
  const bulge = noiseOf(chance, 4), Drops = [[0, 0, Dust], [1.3, 1, mix(Dust, Rust, 0.6)], [4, 1.7, times(Rust, 1.1)], [9, 3.2, Rust], [Infinity, 5.5, Deep]];
  const cliff = sheet(Drops.map(([drop, out, color], row) => Array.from({ length: Cells + 1 }, (_, k) => {
    const along = k / Cells, z = Half - along * 2 * Half, isEnd = k === 0 || k === Cells;
    const width = isEnd ? 0 : out * (0.75 + 0.45 * bulge(row * 1.5, z) + chance(-0.1, 0.1));
    return { at: [width - Half, Math.max(profileAt(code, along) - drop * chance(1, 1.25), Abyss), z], color };
  })), chance);
  for (let z = -12.5; z < 13; z += chance(1.6, 4.6)) {
    const radius = chance(0.8, 2.3), top = profileAt(code, (Half - z) / (2 * Half)) + chance(-1.5, 1.6);
    cliff.join(stack(chance, radius, top, top - 13), { at: [radius * 0.75 - Half, 0, z] });
  }
  return cliff;
}

// A column of rock with a pointed top, on which nobody can stand.
function stack(chance, radius, top, foot) {
  const rings = [[foot, 1.5, Deep], [(foot + top) / 2, 1.2, Rust], [top - radius, 0.95, times(Rust, 1.15)], [top, 0.3, Dust]];
  return lathe(rings.map(([y, far, color]) => [y, far * radius, color]), { sides: 6, rough: 0.16, chance, twist: 0.5 });
}

// One tier of a buttress, which stays just below the terrace that it carries.
function tier(chance, radius, top, foot) {
  return lathe([[foot, radius * 1.2, foot < Low * 2 ? Deep : Rust], [top - 2.2, radius, Rust], [top - 0.5, radius * 0.4, Dust]], { sides: 7, rough: 0.12, chance, twist: 0.5 });
}

// The western quarter of a tunnel's cell: a wall down from the neighbour's ground, or the pipe that runs on.
function quarter(code, chance) {
  const isOpen = code === '777', edge = along => profileAt(code, 1 - along); // the code is the neighbour's
  const trench = sheet([0, 1.2, 3.5, Half].map((inset, row) => Array.from({ length: Cells + 1 }, (_, k) => {
    const along = k / Cells, z = (along * 2 - 1) * (Half - inset), jolt = row % 3 && k % Cells ? chance(-0.4, 0.4) : 0;
    const y = row === 0 ? edge(along) : row === 1 && k % Cells ? Math.max(edge(along) - 2.5, TrenchFloor) : TrenchFloor;
    return { at: [inset - Half + jolt, y, z], color: isOpen || row > 1 ? Deep : [Dust, Rust][row] };
  })), chance);
  for (const end of [-Half, Half]) // the wall draws back at its ends, where the next quarter may have none
    trench.add([[-Half, edge((end / Half + 1) / 2), end], [-Half, TrenchFloor, end], [1.2 - Half, TrenchFloor, end * (1 - 1.2 / Half)]], times(Rust, 0.6), [1, 0, end]);
  trench.join(lathe([[TrenchFloor, 4.2, times(Steel, 0.5)], [Low - 1, 4, Steel], [Low, 3, Steel]], { sides: 8 }));
  if (!isOpen)
    return trench.join(stone(chance, 2.2, 5, Rust), { at: [-10, TrenchFloor, chance(-5, 5)] });
  const pipe = lathe([[0, 2.6, Steel], [Half, 2.6, Steel]], { sides: 8 });
  for (const along of [6, 10, 14])
    pipe.join(lathe([[along, 2.7, Energy], [along + 0.3, 2.7, Energy]], { sides: 8, glows: true }));
  return trench.join(pipe, { at: [0, Low - 3.5, 0], angles: [0, 0, 90] });
}

function writeEdges() {
  const chance = chanceOf('Edges');
  for (const code of Codes)
    for (const variant of ['a', 'b'])
      write('Hollow', `hollow_plug_${variant}_${code}`, plug(code, chance));
  for (const [angle, radius] of [[90, 2.4], [180, 3.4]]) {
    write('Hollow', `angle_plug_${angle}_a`, tier(chance, radius * 1.3, Low, Abyss));
    write('Hollow', `ang_level_${angle}_0`, tier(chance, radius, 0, Low - 3));
    write('Hollow', `ang_level_${angle}_1`, tier(chance, radius * 0.75, High, -3));
  }
  for (const variant of ['a', 'b', 'c'])
    write('Hollow', `mount_${variant}`, stack(chance, 5, 6, Abyss * 1.5).join(stack(chance, 3, 0, Abyss * 1.5), { at: [6, 0, chance(-3, 3)] }));
  for (const code of Codes)
    write('GrayTunnel', `test_${code}_triangle`, quarter(code, chance));
}

module.exports = { writeEdges };
