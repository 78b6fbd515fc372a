// Paints the maps of assets/Maps.txt and writes their templates: node tools/maps/main.js TABLE FOLDER
// FOLDER/Maps.written lists them. A map that is described as before is not painted again.
const crypto = require('crypto');
const fs = require('fs');
const path = require('path');
const png = require('../png');
const { Grounds, Painters, paint } = require('./paint');

const [tableFile, folder] = process.argv.slice(2);

// ---- the table ----

function readMap(text) {
  const [head, ...lines] = text.split('\n').filter(line => line.trim() && !line.trim().startsWith('//'));
  const [name, kind, ground, size, zoom, seed] = head.trim().split(/ +/);
  const [width, height] = size.split('x').map(Number);
  const rowsOf = word => lines.map(line => line.trim().split(/ +/)).filter(row => row[0] === word).map(row => row.slice(1));
  const isPoint = word => /^-?\d+,-?\d+$/.test(word);
  const places = [];
  for (const row of rowsOf('place')) {
    const [placeName, placeGround] = row.filter(word => !isPoint(word));
    for (const [x, y] of row.filter(isPoint).map(point => point.split(',').map(Number)))
      places.push({ name: placeName ?? String(places.length), ground: placeGround, x, y });
  }
  const find = word => places.find(place => place.name === word) ?? (() => { throw new Error(`${name}: there is no place ${word}`); })();
  if (!Painters[ground] && !Grounds[ground])
    throw new Error(`${name}: there is no ground ${ground}`);
  return {
    name, kind, ground, width, height, zoom: Number(zoom), seed: Number(seed), places,
    roads: rowsOf('road').flat().map(road => road.split('-').map(find)),
    hulls: rowsOf('hull').map(row => row.join().split(',').map(Number)),
    near: rowsOf('near').map(([name, hub, at]) => ({ name, hub, at: at.split(',').map(Number) })),
  };
}

// ---- its picture: twice as fine as the template's units, or as the table says ----

async function paintPicture(map) {
  const { zoom } = map, at = ({ x, y, ...rest }) => ({ ...rest, x: (x + map.width / 2) * zoom, y: (map.height / 2 - y) * zoom });
  const places = new Map(map.places.map(place => [place, at(place)]));
  const width = Math.round(map.width * zoom);
  return png.write(paint({
    ...map, width, height: Math.round(map.height * zoom), detail: zoom * 0.7, clearing: (map.kind === 'Operation' ? 24 : 52) * zoom,
    places: [...places.values()], roads: map.roads.map(ends => ends.map(end => places.get(end))),
    hulls: map.hulls.map(([x, y, toX, toY, radius]) => {
      const [from, to] = [at({ x, y }), at({ x: toX, y: toY })];
      return [from.x, from.y, to.x, to.y, radius * zoom];
    }),
  }), width);
}

// ---- its template ----

const Kinds = {
  Planet: { path: 'UI/Center/Planet', frame: 'UI/Center/Globe', place: 'UI/Center/Location', own: (name, near) => `+ LocationButtonController  LocationId = ${name}  SubLocations = [${near.join(', ')}]` },
  Wars: { path: 'Prefabs/UIObjects/InnerUI/LocationMaps/Map', frame: 'UI/Center/Land', place: 'UI/Center/War', own: name => `+ LocationWarController  Id = ${name}` },
  Chapters: { path: 'Prefabs/UIObjects/InnerUI/LocationMaps/Map', frame: 'UI/Center/Land', place: 'UI/Center/Chapter', own: name => `+ SubLocationButtonController  Id = ${name}` },
  Operation: { path: 'Prefabs/UIObjects/InnerUI/Operations/', frame: 'UI/Operations/Card', place: 'UI/Operations/Encounter' },
};

function writeTemplate(map) {
  const kind = Kinds[map.kind], isNumbered = map.kind === 'Operation';
  const nearTo = hub => map.near.filter(place => place.hub === hub);
  const lines = [
    `${map.name}  From = ${kind.frame}`,
    `    + Rectangle  Size = (${map.width}, ${map.height})`,
    ...(map.kind === 'Planet' || isNumbered ? [] : [`    + CenterMapImage  LocationId = ${map.name}`]),
    '    Picture',
    `        + Image  Sprite = Maps/${map.name}`,
    '    Places',
    ...map.places.flatMap(({ name, x, y }) => [
      `        ${isNumbered ? `Point${name}` : name}  From = ${kind.place}`,
      `            + Rectangle  Position = (${x}, ${y})`,
      ...(kind.own ? [`            ${kind.own(name, nearTo(name).map(place => place.name))}`] : []),
    ]),
    ...(map.near.length ? ['    Near'] : []),
    ...map.places.flatMap(place => nearTo(place.name).flatMap(({ name, at }) => [
      `        ${name}  From = UI/Center/SubLocation`,
      `            + Rectangle  Position = (${place.x + at[0]}, ${place.y + at[1]})`,
      `            + SubLocationButtonController  Id = ${name}`,
    ])),
  ];
  return [`${kind.path}${kind.path.endsWith('/') || kind.path.endsWith('Map') ? map.name : ''}.object`, `${lines.join('\n')}\n`];
}

async function main() {
  const maps = fs.readFileSync(tableFile, 'utf8').split(/^map /m).slice(1).map(readMap);
  const tool = ['noise.js', 'paint.js'].map(file => fs.readFileSync(path.join(__dirname, file))).join('');
  const list = path.join(folder, 'Maps.written'), known = fs.existsSync(list) ? fs.readFileSync(list, 'utf8').split('\n') : [];
  const put = (file, content) => {
    fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
    fs.writeFileSync(path.join(folder, file), content);
  };
  const written = [];
  for (const map of maps) {
    if (map.kind !== 'Picture')
      put(...writeTemplate(map));
    const picture = `Maps/${map.name}.png`;
    const line = `${picture} ${crypto.createHash('md5').update(tool + JSON.stringify(map)).digest('hex')}`;
    if (!known.includes(line) || !fs.existsSync(path.join(folder, picture)))
      put(picture, await paintPicture(map));
    written.push(line);
  }
  fs.writeFileSync(list, written.join('\n'));
}

main().catch(error => {
  console.error(`${tableFile}: ${error.stack}`);
  process.exit(1);
});
