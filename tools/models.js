// Writes the object templates of assets/Models.txt: node tools/models.js MODELS ASSETS FOLDER
// FOLDER/Models.written lists them. What ASSETS has a template of its own for is left out.
const fs = require('fs');
const path = require('path');

const [tableFile, assets, folder] = process.argv.slice(2);
const Indent = '    ';

// ---- templates as trees of lines ----

function parse(lines) {
  const top = { depth: -1, below: [] }, open = [top];
  for (const line of lines.map(l => l.replace(/\s*\/\/.*/, '')).filter(l => l.trim())) {
    const node = { text: line.trim(), depth: line.search(/\S/), below: [] };
    while (open.at(-1).depth >= node.depth)
      open.pop();
    open.at(-1).below.push(node);
    open.push(node);
  }
  return top.below;
}

const print = (node, indent = '') => `${indent}${node.text}\n${node.below.map(n => print(n, indent + Indent)).join('')}`;
const nameOf = node => node.text.split(' ')[0];
const isComponent = node => node.text.startsWith('+');
const childrenOf = node => node.below.filter(n => !isComponent(n));
const componentOf = (node, kind) => node.below.find(n => n.text.startsWith(`+ ${kind} `));
const allOf = node => [node, ...node.below.flatMap(allOf)];
const find = (top, name) => allOf(top).find(node => nameOf(node) === name);
const fieldOf = (text, name) => text?.match(new RegExp(`\\b${name} = (\\([^)]*\\)|\\S+)`))?.[1];
const vectorOf = (text, name) => fieldOf(text, name)?.slice(1, -1).split(',').map(Number);

const texts = new Map();
function linesOf(file) {
  if (!texts.has(file))
    texts.set(file, fs.existsSync(path.join(assets, file)) && fs.readFileSync(path.join(assets, file), 'utf8').split('\n'));
  return texts.get(file);
}

// ---- parts ----

// A figure without its own collider and animator, or a mesh.
function partOf(name) {
  const figure = linesOf(`Figures/${name}.object`);
  if (figure) {
    const [top] = parse(figure);
    return { text: name.split('/').at(-1), below: top.below.filter(n => !/^\+ (\w+Collider|Joints|Animator)\b/.test(n.text)) };
  }
  if (!linesOf(`Meshes/World/${name}.mesh`))
    throw new Error(`there is no part ${name}`);
  return { text: name, below: [{ text: `+ MeshRenderer  Mesh = Meshes/World/${name}`, below: [] }] };
}

// "Joint:Part" hangs it there, "Joint=Mesh" replaces what the joint shows, a part alone joins the model.
function attach(top, word, materials) {
  const [, joint = 'Model', how, name, color] = word.match(/^(?:(\w+)([:=]))?(.+?)(?:\((.+)\))?$/);
  const part = () => color ? paint(partOf(name), color, materials) : partOf(name);
  const places = allOf(top).filter(node => nameOf(node) === joint || (how === '=' && nameOf(node).endsWith(joint)));
  if (!places.length)
    throw new Error(`there is no joint ${joint}`);
  if (how !== '=')
    return places[0].below.push(part());
  for (const place of places)
    place.below = [...part().below, ...place.below.filter(n => n !== componentOf(place, 'MeshRenderer'))];
}

function paint(top, color, materials) {
  for (const node of allOf(top).filter(n => /^\+ (MeshRenderer|ParticleSystem|Trail)\b/.test(n.text))) {
    const isOwn = field => allOf(node).some(n => n.text.includes(`${field} = `));
    if (!isOwn('Tint'))
      node.text += `  Tint = ${color}`;
    if (node.text.startsWith('+ MeshRenderer') && !fieldOf(node.text, 'Materials')?.startsWith('[shaders'))
      node.text = `${node.text.replace(/ +Materials = \[.*?\]/, '')}  Materials = ${materials}`;
  }
  return top;
}

// ---- how large it is ----

function place(point, text, scaleField, anglesField) {
  const scale = vectorOf(text, scaleField) || [1, 1, 1], angles = vectorOf(text, anglesField) || [0, 0, 0];
  const at = point.map((value, i) => value * scale[i]);
  for (const axis of [2, 0, 1]) {
    const turn = angles[axis] * Math.PI / 180, a = (axis + 1) % 3, b = (axis + 2) % 3;
    [at[a], at[b]] = [at[a] * Math.cos(turn) - at[b] * Math.sin(turn), at[a] * Math.sin(turn) + at[b] * Math.cos(turn)];
  }
  return at.map((value, i) => value + (vectorOf(text, 'Position')?.[i] || 0));
}

// The middles of the sides of all its shapes, in the space of its parent.
function pointsOf(node) {
  const Sides = [[0.5, 0, 0], [-0.5, 0, 0], [0, 0.5, 0], [0, -0.5, 0], [0, 0, 0.5], [0, 0, -0.5]];
  const mesh = fieldOf(componentOf(node, 'MeshRenderer')?.text, 'Mesh');
  const shapes = mesh ? parse(linesOf(`${mesh}.mesh`)) : [];
  const own = shapes.flatMap(shape => Sides.map(side => place(side, shape.text, 'Size', 'Angles')));
  const transform = componentOf(node, 'Transform')?.text;
  return [...own, ...childrenOf(node).flatMap(pointsOf)].map(point => place(point, transform, 'Scale', 'Rotation'));
}

// The fields of colliders around it, above the ground.
function measure(top) {
  const points = pointsOf(top), round = value => Number(value.toFixed(2));
  const [least, most] = [Math.min, Math.max].map(pick => [0, 1, 2].map(i => pick(...points.map(point => point[i]))));
  least[1] = Math.max(least[1], 0);
  const size = most.map((value, i) => round(value - least[i])), center = most.map((value, i) => round((value + least[i]) / 2));
  const radius = round(Math.max(Math.min(size[0], size[2]) * 0.4, 0.3)), height = round(Math.max(most[1], 2 * radius));
  return {
    Box: `Center = (${center.join(', ')})  Size = (${size.join(', ')})`,
    Capsule: `Center = (0, ${round(height / 2)}, 0)  Radius = ${radius}  Height = ${height}`,
    Room: `Radius = ${round(Math.max(radius * 0.75, 0.5))}`,
  };
}

// ---- the table ----

const fill = (text, words) => text.replace(/\{(\w+)\}/g, (all, word) => words[word] ?? all);

function addToJoint(top, addition) {
  const joint = addition.text.slice(1).split(' or ').map(name => find(top, name)).find(node => node);
  joint?.below.push(...addition.below);
}

function addRole(top, lines) {
  for (const node of parse(lines))
    if (node.text.startsWith('@'))
      addToJoint(top, node);
    else
      top.below.splice(isComponent(node) ? top.below.filter(isComponent).length : top.below.length, 0, node);
}

function build({ lines, options }, words, parts, roles) {
  const [top, ...additions] = parse(lines.map(line => fill(line, words)));
  const model = find(top, 'Model');
  if (!model)
    return print(top);
  model.below.push(...partOf(words.Body).below);
  const bare = measure(top); // what a body carries is in nobody's way; what stands beside it is
  for (const addition of additions)
    addToJoint(top, addition);
  const forms = words.Form && options.Forms ? [fill(options.Forms, words)] : [];
  const materials = `[${options.Material || 'shaders/Painted, shaders/Lamp'}]`;
  for (const part of [...parts, ...forms])
    attach(top, part, materials);
  const size = parts.every(part => /[:=]/.test(part)) ? bare : measure(top);
  for (const role of roles)
    addRole(top, role.map(line => fill(line, words)));
  paint(top, words.Color, materials);
  return fill(print(top), size);
}

function readTable(text) {
  const templates = new Map(), roles = new Map();
  let patterns = [], hasRows = false, open; // the lines of the pattern or role that is being read
  for (const line of text.split('\n').filter(l => l.trim() && !l.startsWith('//'))) {
    const [, folders, rest] = line.match(/^\[(.*)\](.*)$/) || [];
    if (folders) {
      const options = Object.fromEntries([...rest.matchAll(/(\w+) = (\S+)/g)].map(option => option.slice(1)));
      patterns = [...(hasRows ? [] : patterns), { folders: folders.split(',').map(name => name.trim()), options, lines: [] }];
      hasRows = false;
      open = patterns.at(-1).lines;
    } else if (line.startsWith('+')) {
      roles.set(line.trim(), open = []);
    } else if (line.startsWith(Indent)) {
      open.push(line);
    } else {
      hasRows = true;
      try {
        readRow(line, patterns, roles, templates);
      } catch (error) {
        throw new Error(`${tableFile}: ${error.message}:\n  ${line}`);
      }
    }
  }
  return templates;
}

function readRow(line, patterns, knownRoles, templates) {
  const [names, Body, Color, Size, ...rest] = line.split(/ +/);
  const parts = rest.filter(word => !word.startsWith('+'));
  const roles = rest.filter(word => word.startsWith('+')).map(name => {
    if (!knownRoles.has(name))
      throw new Error(`there is no role ${name}`);
    return knownRoles.get(name);
  });
  for (const [name, last = 0] of names.split(',').map(one => one.split('..')))
    for (let Form = 0; Form <= last; ++Form)
      for (const pattern of patterns) {
        const Name = name + (Form || '');
        const text = build(pattern, { Name, Body, Color, Size, Form }, parts, pattern === patterns[0] ? roles : []);
        for (const where of pattern.folders)
          templates.set(`${where}/${Name}.object`, text);
      }
}

function main() {
  const templates = readTable(fs.readFileSync(tableFile, 'utf8'));
  const isOwn = file => fs.existsSync(path.join(assets, file));
  const list = path.join(folder, 'Models.written');
  if (fs.existsSync(list))
    for (const old of fs.readFileSync(list, 'utf8').split('\n').filter(file => file && !templates.has(file) && !isOwn(file)))
      fs.rmSync(path.join(folder, old), { force: true });
  for (const [file, text] of templates)
    if (!isOwn(file)) {
      fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
      fs.writeFileSync(path.join(folder, file), text);
    }
  fs.writeFileSync(list, [...templates.keys()].join('\n'));
}

try {
  main();
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
