// The files that the generator makes, and how objects are written into templates.
const { hexOf } = require('./facets');

const files = new Map(); // by their paths under the assets

const number = value => String(Number(value.toFixed(3)));
const vector = values => `(${values.map(number).join(', ')})`;
const indented = lines => lines.map(line => `    ${line}`);

// An object with the lines that belong to it.
const object = (name, fields, ...lines) => [`${name}${fields && '  '}${fields}`, ...indented(lines.flat(Infinity))];
const transform = (at, turn = 0, scale = 1) =>
  `+ Transform  Position = ${vector(at)}  Rotation = (0, ${number(turn)}, 0)${scale === 1 ? '' : `  Scale = ${vector([scale, scale, scale])}`}`;
const renderer = (mesh, material, tint) =>
  `+ MeshRenderer  Mesh = ${mesh}  Materials = [shaders/${material}, shaders/Glowing]${tint ? `  Tint = ${hexOf(tint)}` : ''}`;
const boxAround = ({ center, size }) => `+ BoxCollider  Center = ${vector(center)}  Size = ${vector(size)}`;

// A mesh is made once, when it is first asked for; answers its path.
function mesh(name, make) {
  const path = `Meshes/Land/${name}`;
  if (!files.has(`${path}.mesh`))
    files.set(`${path}.mesh`, make().toFile());
  return path;
}

function template(path, lines) {
  files.set(`${path}.object`, `${lines.join('\n')}\n`);
}

module.exports = { boxAround, files, mesh, object, renderer, template, transform, vector };
