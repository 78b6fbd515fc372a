// Draws the pictures of assets/Pictures.txt: node tools/pictures.js PICTURES THEME ICONS FOLDER
// FOLDER/<the table's name>.drawn lists what was drawn: only what has changed is drawn again, and pictures that leave the table
// leave the folder too.
const crypto = require('crypto');
const fs = require('fs');
const os = require('os');
const path = require('path');
const { execFile } = require('child_process');
const { promisify } = require('util');
const png = require('./png');
const craft = require('./craftShapes');

const [tableFile, themeFile, iconsFile, folder] = process.argv.slice(2);
const UsualSide = 96;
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

const numberOf = name => name.match(/\d*$/)[0];

// What is no icon of the set. All is drawn in a square of 512.
const shapes = {
  plate: (name, color) => `<linearGradient id="g" x2="0" y2="1"><stop stop-color="${colorOf('Card')}"/>
    <stop offset="1" stop-color="${color}"/></linearGradient><path d="M64 4H508V448L448 508H4V64Z" fill="url(#g)"
    stroke="${color}" stroke-width="8"/>`,
  rays: (name, color) => {
    const Rays = 10, Frames = 12; // in which each ray reaches the place of the next
    const turn = i => (i + Number(numberOf(name)) / Frames) * 360 / Rays;
    const rays = Array.from({ length: Rays }, (_, i) => `<path d="M0 0L-40 -256H40Z" transform="rotate(${turn(i)})"/>`);
    return `<radialGradient id="g" gradientUnits="userSpaceOnUse" cx="0" cy="0" r="256"><stop stop-color="${color}"
      stop-opacity="0.7"/><stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>
      <g transform="translate(256 256)" fill="url(#g)"><circle r="256"/>${rays.join('')}</g>`;
  },
  '-': (name, color) => {
    const words = name.replace(/([a-z0-9])([A-Z])/g, '$1 $2').split(' ');
    const text = words.map((word, i) =>
      `<text x="256" y="${276 + (i - (words.length - 1) / 2) * 90}" font-size="${Math.min(90, 760 / word.length)}">${word}</text>`);
    return `<rect x="16" y="16" width="480" height="480" fill="none" stroke="${color}" stroke-width="12"
      stroke-dasharray="40 24"/><g fill="${color}" font-family="Play" text-anchor="middle">${text.join('')}</g>`;
  },
};

function drawIcon(name, icon, color, frames = 1) {
  const [motion, actor] = icon.split(':');
  if (actor !== undefined && craft.motions[motion])
    return craft.motions[motion]({
      color, frames, frame: Number(numberOf(name)), actor: actor && drawIcon(name, actor, color)
    });
  if (craft.figures[icon])
    return craft.figures[icon](color);
  if (shapes[icon])
    return shapes[icon](name, color);
  if (!icons[icon])
    mistakes.push(`${name}: no icon ${icon}`);
  return `<g color="${color}">${icons[icon]?.body}</g>`;
}

// A number or a small icon in the lower right corner.
function drawBadge(name, badge) {
  const sign = badge === '#' ? numberOf(name) : badge;
  if (!sign)
    return '';
  const color = colorOf('Text');
  const inside = /^\d+$/.test(sign)
    ? `<text x="396" y="${sign.length > 1 ? 440 : 456}" font-size="${[180, 130, 100][sign.length - 1]}" fill="${color}"
        font-family="Play" font-weight="bold" text-anchor="middle">${sign}</text>`
    : `<g transform="translate(316 316) scale(0.3125)">${drawIcon(name, sign, color)}</g>`;
  return `<circle cx="396" cy="396" r="110" fill="${colorOf('Night')}" stroke="${color}" stroke-width="10"/>${inside}`;
}

// The number of a whole folder is cut out of its disc: there it can be read on a picture that is shown all black.
function cutNumber(drawing, number) {
  return `<mask id="gRest"><path d="M0 0h512v512H0z" fill="#fff"/><circle cx="396" cy="396" r="122"/></mask>
    <mask id="gNumber"><circle cx="396" cy="396" r="110" fill="#fff"/><text x="396" y="456" font-size="180" font-family="Play"
      font-weight="bold" text-anchor="middle">${number}</text></mask>
    <g mask="url(#gRest)">${drawing}</g><circle cx="396" cy="396" r="110" fill="${colorOf('Text')}" mask="url(#gNumber)"/>`;
}

// "Pack{1..3}" is Pack1, Pack2 and Pack3.
function spread(name) {
  const [range, from, to] = name.match(/\{(\d+)\.\.(\d+)\}/) || [];
  if (!range)
    return [name];
  const numbers = Array.from({ length: to - from + 1 }, (_, i) => String(Number(from) + i).padStart(from.length, '0'));
  return numbers.flatMap(number => spread(name.replace(range, number)));
}

function readPlace(text, side) {
  const [, where, color, badge] = text.trim().match(/^(\S+)(?: += +(\S+))?(?: +\+ +(\S+))?$/) || [];
  if (!where)
    mistakes.push(`no place ${text}`);
  return { pattern: where?.includes('*') ? where : `${where}/*`, color, badge, side: Number(side || UsualSide) };
}

// What each picture's file shows: a drawing that several of them can share.
function readTable(text) {
  const pictures = new Map();
  let places = [], hasRows = false;
  for (const line of text.split('\n').map(l => l.replace(/\/\/.*/, '').trim()).filter(l => l)) {
    const group = line.match(/^\[(.*)\] *(\d*)$/);
    if (group) {
      places = [...(hasRows ? [] : places), ...group[1].split(',').map(place => readPlace(place, group[2]))];
      hasRows = false;
      continue;
    }
    hasRows = true;
    const [names, icon, color, badge] = line.split(/ +/);
    const frames = Number(names.match(/\.\.(\d+)\}$/)?.[1] ?? 0) + 1;
    for (const name of names.split(',').flatMap(spread))
      for (const place of places) {
        const looks = color === 'Rarity' ? Rarities.map((c, i) => [name + i, c]) : [[name, place.color || color]];
        for (const [file, look] of looks) {
          const drawn = drawIcon(name, icon, colorOf(look), frames);
          pictures.set(`${place.pattern.replace('*', file)}.png`,
            { side: place.side, drawing: /^\d$/.test(place.badge) ? cutNumber(drawn, place.badge) : drawn + drawBadge(name, place.badge || badge) });
        }
      }
  }
  return pictures;
}

// Many pictures of one size below each other: starting the renderer takes far longer than drawing one of them.
async function render(jobs) {
  const { side } = jobs[0];
  const cells = jobs.map(({ drawing }, i) => `<svg y="${i * side}" width="${side}" height="${side}" viewBox="0 0 512 512">` +
    `${drawing.replace(/(id="|url\(#)g/g, `$1g${i}_`)}</svg>`);
  const running = promisify(execFile)('rsvg-convert', { encoding: 'buffer', maxBuffer: Infinity });
  running.child.stdin.end(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${side}" height="${side * jobs.length}">${cells.join('')}</svg>`);
  const pixels = png.read((await running).stdout);
  const size = side * side * 4;
  await Promise.all(jobs.map(async ({ files }, i) => {
    const bytes = await png.write(pixels.subarray(i * size, (i + 1) * size), side);
    for (const file of files) {
      fs.mkdirSync(path.dirname(file), { recursive: true });
      fs.writeFileSync(file, bytes);
    }
  }));
}

function inStrips(jobs) {
  const MostPixels = 12000; // of a strip's height
  const strips = [];
  for (const job of jobs.sort((a, b) => a.side - b.side)) {
    const last = strips.at(-1);
    if (last?.[0].side === job.side && (last.length + 1) * job.side <= MostPixels)
      last.push(job);
    else
      strips.push([job]);
  }
  return strips;
}

async function main() {
  const pictures = readTable(fs.readFileSync(tableFile, 'utf8'));
  if (mistakes.length)
    throw new Error(`${tableFile}:\n  ${[...new Set(mistakes)].join('\n  ')}`);

  const list = path.join(folder, `${path.parse(tableFile).name}.drawn`);
  const lines = fs.existsSync(list) ? fs.readFileSync(list, 'utf8').split('\n').filter(line => line) : [];
  const before = new Map(lines.map(line => line.split(' ')));
  for (const old of before.keys())
    if (!pictures.has(old))
      fs.rmSync(path.join(folder, old), { force: true });
  fs.rmSync(list, { force: true }); // a run that is broken off leaves no list to trust

  const drawn = [], jobs = new Map(); // by what they show
  for (const [file, picture] of pictures) {
    const hash = crypto.createHash('sha1').update(picture.side + picture.drawing).digest('hex');
    drawn.push(`${file} ${hash}`);
    if (before.get(file) === hash && fs.existsSync(path.join(folder, file)))
      continue;
    if (!jobs.has(hash))
      jobs.set(hash, { ...picture, files: [] });
    jobs.get(hash).files.push(path.join(folder, file));
  }
  const left = inStrips([...jobs.values()]);
  const worker = async () => {
    while (left.length)
      await render(left.pop());
  };
  await Promise.all(Array.from({ length: Math.min(4, os.cpus().length) }, worker));
  fs.writeFileSync(list, drawn.join('\n'));
}

main().catch(error => {
  console.error(error.message);
  process.exit(1);
});
