// Draws the pictures of assets/Pictures.txt: node tools/pictures.js PICTURES THEME ICONS FOLDER
// FOLDER/Pictures.drawn lists what was drawn, so that pictures that leave the table leave the folder too.
const fs = require('fs');
const os = require('os');
const path = require('path');
const { execFile } = require('child_process');

const [tableFile, themeFile, iconsFile, folder] = process.argv.slice(2);
const Side = 96;
const Rarities = ['Text', 'Rare', 'Epic', 'Legendary'];

const { icons } = JSON.parse(fs.readFileSync(iconsFile, 'utf8'));
const colors = new Map([...fs.readFileSync(themeFile, 'utf8').matchAll(/^color +(\w+) +(#\w+)/gm)].map(m => [m[1], m[2]]));
const mistakes = [];

function colorOf(name) {
  if (/^#[0-9A-Fa-f]{6}$/.test(name))
    return name;
  if (!colors.has(name))
    mistakes.push(`no colour ${name}`);
  return colors.get(name);
}

// What each picture's file shows: a drawing that several of them can share.
function readTable(text) {
  const pictures = new Map();
  let folders = [];
  for (const line of text.split('\n').map(l => l.replace(/\/\/.*/, '').trim()).filter(l => l)) {
    const group = line.match(/^\[(.*)\]$/);
    if (group) {
      folders = group[1].split(',').map(f => f.split('=').map(part => part.trim()));
      continue;
    }
    const [names, icon, color] = line.split(/ +/);
    if (icon !== '-' && !icons[icon])
      mistakes.push(`${names}: no icon ${icon}`);
    for (const name of names.split(','))
      for (const [where, own] of folders) {
        const looks = color === 'Rarity' ? Rarities.map((c, i) => [name + i, c]) : [[name, own || color]];
        for (const [file, look] of looks)
          pictures.set(`${where}/${file}.png`, draw(name, icon, colorOf(look)));
      }
  }
  return pictures;
}

function draw(name, icon, color) {
  const svg = body => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512">${body}</svg>`;
  if (icons[icon])
    return svg(`<g color="${color}">${icons[icon].body}</g>`);
  const words = name.replace(/([a-z0-9])([A-Z])/g, '$1 $2').split(' ');
  const text = words.map((word, i) =>
    `<text x="256" y="${276 + (i - (words.length - 1) / 2) * 90}" font-size="${Math.min(90, 760 / word.length)}">${word}</text>`);
  return svg(`<rect x="16" y="16" width="480" height="480" fill="none" stroke="${color}" stroke-width="12"
    stroke-dasharray="40 24"/><g fill="${color}" font-family="Play" text-anchor="middle">${text.join('')}</g>`);
}

async function main() {
  const pictures = readTable(fs.readFileSync(tableFile, 'utf8'));
  if (mistakes.length)
    throw new Error(`${tableFile}:\n  ${[...new Set(mistakes)].join('\n  ')}`);

  const list = path.join(folder, 'Pictures.drawn');
  if (fs.existsSync(list))
    for (const old of fs.readFileSync(list, 'utf8').split('\n').filter(file => file && !pictures.has(file)))
      fs.rmSync(path.join(folder, old), { force: true });

  const files = new Map(); // by drawing
  for (const [file, drawing] of pictures)
    files.set(drawing, [...(files.get(drawing) || []), path.join(folder, file)]);
  const left = [...files];
  const worker = async () => {
    for (let next = left.pop(); next; next = left.pop())
      await render(...next);
  };
  await Promise.all(Array.from({ length: Math.min(4, os.cpus().length) }, worker));
  fs.writeFileSync(list, [...pictures.keys()].join('\n'));
}

function render(drawing, [first, ...others]) {
  for (const file of [first, ...others])
    fs.mkdirSync(path.dirname(file), { recursive: true });
  return new Promise((resolve, reject) => {
    const child = execFile('rsvg-convert', ['-w', Side, '-h', Side, '-o', first], error => {
      if (error)
        return reject(error);
      others.forEach(file => fs.copyFileSync(first, file));
      resolve();
    });
    child.stdin.end(drawing);
  });
}

main().catch(error => {
  console.error(error.message);
  process.exit(1);
});
