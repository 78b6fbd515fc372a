// Writes the models of assets/Land.txt: node tools/land/main.js TABLE FOLDER
// FOLDER/Land.written lists them.
const fs = require('fs');
const path = require('path');
const { writeEdges } = require('./edges');
const { colorOf } = require('./facets');
const { files } = require('./output');
const { writeFaults, writePlants, writeTerra, writeTestTerras } = require('./terras');
const { Things } = require('./things');

const [tableFile, folder] = process.argv.slice(2);
const Colors = ['ground', 'patches', 'cliffs', 'rocks', 'leaves', 'glow'];

function readKind([name, ...cells]) {
  const things = cells.slice(Colors.length + 1).flatMap(cell => {
    const [thing, count] = cell.split('*');
    if (!Things[thing])
      throw new Error(`${name}: there is no thing ${thing}`);
    return Array(Number(count)).fill(thing);
  });
  return { name, colors: Object.fromEntries(Colors.map((color, i) => [color, colorOf(cells[i])])), relief: Number(cells[Colors.length]), things };
}

function readTerra([id, kind, ...words], kinds) {
  if (!kinds.has(kind))
    throw new Error(`${id}: there is no kind ${kind}`);
  const [x, y, z] = words.join(' ').match(/Start\((.*?)\)/)?.[1].split(',').map(Number) || [];
  return { id, codes: id.split('_')[0].split('-'), kind: kinds.get(kind), words, start: x === undefined ? undefined : { x, y, z } };
}

function readTable(text) {
  const rowsOf = section => text.split(`[${section}]`)[1].split('\n[')[0].split('\n')
    .filter(line => line.trim() && !line.startsWith('//')).map(line => line.trim().split(/ +/));
  const kinds = new Map(rowsOf('Kinds').map(row => [row[0], readKind(row)]));
  return { kinds, terras: rowsOf('Terras').map(row => readTerra(row, kinds)) };
}

function main() {
  const { kinds, terras } = readTable(fs.readFileSync(tableFile, 'utf8'));
  terras.forEach(writeTerra);
  writeEdges();
  writePlants(kinds);
  writeFaults();
  writeTestTerras(kinds.get('Dunes'));

  const list = path.join(folder, 'Land.written');
  if (fs.existsSync(list))
    for (const old of fs.readFileSync(list, 'utf8').split('\n').filter(file => file && !files.has(file)))
      fs.rmSync(path.join(folder, old), { force: true });
  for (const [file, content] of files) {
    fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
    fs.writeFileSync(path.join(folder, file), content);
  }
  fs.writeFileSync(list, [...files.keys()].join('\n'));
}

try {
  main();
} catch (error) {
  console.error(`${tableFile}: ${error.stack}`);
  process.exit(1);
}
