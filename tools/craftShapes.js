// What the craft's pictures are made of: figures that no icon shows, and the motions of sprite sheets. All is drawn
// in a square of 512. Ids begin with "g", by which pictures.js keeps those of different pictures apart.
const Dark = '#0A1030', Good = '#C8FFFF', Evil = '#DF1A64';

const n = value => Number(value.toFixed(2));
const clamp = value => Math.min(1, Math.max(0, value));
const easeOut = t => 1 - (1 - clamp(t)) ** 2;
const times = (count, draw) => Array.from({ length: count }, (_, i) => draw(i)).join('');
const scatter = i => Math.abs(Math.sin(i * 12.9898 + 4.1) * 43758.5453) % 1; // the same at every build

// Towards white, or below 0 towards black.
function shade(color, amount) {
  const channel = at => {
    const value = parseInt(color.slice(at, at + 2), 16);
    return Math.round(amount > 0 ? value + (255 - value) * amount : value * (1 + amount)).toString(16).padStart(2, '0');
  };
  return `#${channel(1)}${channel(3)}${channel(5)}`;
}

const about = (inside, scale, turn = 0, opacity = 1) =>
  `<g opacity="${n(clamp(opacity))}" transform="translate(256 256) rotate(${n(turn)}) scale(${n(Math.max(scale, 0.01))})
    translate(-256 -256)">${inside}</g>`;
const downward = (id, top, bottom) =>
  `<linearGradient id="${id}" x2="0.25" y2="1"><stop stop-color="${top}"/><stop offset="1" stop-color="${bottom}"/></linearGradient>`;
const halo = (color, radius, opacity) =>
  `<radialGradient id="gHalo"><stop stop-color="${shade(color, 0.6)}"/><stop offset="0.4" stop-color="${color}" stop-opacity="0.6"/>
    <stop offset="1" stop-color="${color}" stop-opacity="0"/></radialGradient>
    <circle cx="256" cy="256" r="${n(Math.max(radius, 1))}" fill="url(#gHalo)" opacity="${n(clamp(opacity))}"/>`;
const circle = (color, radius, width, opacity = 1, more = '') =>
  `<circle cx="256" cy="256" r="${n(radius)}" fill="none" stroke="${color}" stroke-width="${n(width)}"
    opacity="${n(clamp(opacity))}" ${more}/>`;
const line = (d, color, width, more = '') =>
  `<path d="${d}" fill="none" stroke="${color}" stroke-width="${n(width)}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`;
const box = (edge, radius, more) =>
  `<rect x="${edge}" y="${edge}" width="${512 - 2 * edge}" height="${512 - 2 * edge}" rx="${radius}" ${more}/>`;
const around = (count, draw) => times(count, i => `<g transform="rotate(${n(i * 360 / count)} 256 256)">${draw(i)}</g>`);

// ---- elements: the outline tells the structure ----

const Bodies = {
  Metall: 'M116 56H396Q456 56 456 116V396Q456 456 396 456H116Q56 456 56 396V116Q56 56 116 56Z',
  Plastic: 'M256 40A216 216 0 1 1 255.9 40Z',
  Crystal: 'M228 34Q256 8 284 34L478 228Q504 256 478 284L284 478Q256 504 228 478L34 284Q8 256 34 228Z',
  MetallPlastic: 'M52 250A204 204 0 0 1 460 250V410Q460 460 410 460H102Q52 460 52 410Z',
  MetallCrystal: 'M160 52H352Q372 52 382 70L478 238Q488 256 478 274L382 442Q372 460 352 460H160Q140 460 130 442L34 274Q24 256 34 238L130 70Q140 52 160 52Z',
  CrystalPlastic: 'M236 34Q256 20 276 34L464 172Q484 187 476 210L404 440Q397 464 372 464H140Q115 464 108 440L36 210Q28 187 48 172Z',
};

const gem = body => color => `${downward('gRim', shade(color, 0.5), shade(color, -0.55))}
  ${downward('gFace', shade(color, 0.22), shade(color, -0.16))}
  <path d="${body}" transform="translate(0 12)" fill="#000" opacity="0.4"/>
  <path d="${body}" fill="url(#gRim)" stroke="${shade(color, -0.7)}" stroke-width="8"/>
  ${about(`<path d="${body}" fill="url(#gFace)"/><clipPath id="gBody"><path d="${body}"/></clipPath>
    <ellipse cx="200" cy="40" rx="290" ry="150" fill="#FFF" opacity="0.2" clip-path="url(#gBody)"/>`, 0.82)}`;

const mirrored = half => `${half}<g transform="matrix(-1 0 0 1 512 0)">${half}</g>`;
const nimbus = `<ellipse cx="256" cy="62" rx="112" ry="34" fill="none" stroke="${Dark}" stroke-width="40"/>
  <ellipse cx="256" cy="62" rx="112" ry="34" fill="none" stroke="${Good}" stroke-width="24"/>`;
const horns = mirrored(`<path d="M120 150Q60 90 84 8Q130 80 196 92Z" fill="${Evil}" stroke="${Dark}" stroke-width="14" stroke-linejoin="round"/>`);
const gloom = `<radialGradient id="gGloom"><stop offset="0.55" stop-color="#1A0418" stop-opacity="0.78"/>
  <stop offset="1" stop-color="#1A0418" stop-opacity="0"/></radialGradient><circle cx="256" cy="272" r="200" fill="url(#gGloom)"/>`;

const faces = {
  faceAsleep: () => `<g opacity="0.7">${mirrored(line('M160 250Q192 280 224 250', Dark, 17))}${line('M240 330H272', Dark, 15)}</g>`,
  faceGoodAsleep: () => nimbus + mirrored(line('M154 262Q190 220 226 262', Dark, 34) + line('M154 262Q190 220 226 262', '#FFF', 17)) +
    line('M216 320Q256 356 296 320', Dark, 18),
  faceEvilAsleep: () => gloom + horns + mirrored(line('M150 226L226 268', '#FF6A9A', 22)) + line('M214 346Q256 318 298 346', '#FF6A9A', 16),
  faceGood: () => nimbus + mirrored(`<ellipse cx="188" cy="236" rx="48" ry="56" fill="#FFF" stroke="${Dark}" stroke-width="12"/>
    <circle cx="196" cy="242" r="26" fill="#0B4A8A"/><circle cx="204" cy="230" r="9" fill="#FFF"/>`) +
    `<path d="M196 318H316Q308 386 256 386Q204 386 196 318Z" fill="#FFF" stroke="${Dark}" stroke-width="14" stroke-linejoin="round"/>`,
  faceEvil: () => gloom + horns + mirrored(`<path d="M128 190L240 250Q226 292 182 284Q132 272 128 190Z" fill="#FFE14A"/>
    <ellipse cx="194" cy="254" rx="11" ry="24" fill="${Dark}"/>`) +
    `<path d="M176 326H336L310 384L284 344L256 388L228 344L202 384Z" fill="#FFF"/>`,
};

// ---- what else lies on the board ----

const crate = (color, sign) => `${downward('gCrate', shade(color, 0.45), shade(color, -0.45))}
  ${box(24, 44, `fill="url(#gCrate)" stroke="${shade(color, -0.7)}" stroke-width="12"`)}
  ${box(84, 16, `fill="${shade(color, -0.35)}" stroke="${shade(color, 0.4)}" stroke-width="10"`)}
  ${around(4, () => `<circle cx="56" cy="56" r="12" fill="${shade(color, -0.7)}"/>`)}${sign}`;

const glass = (color, width, more) => `${box(14, 40, `fill="${color}" fill-opacity="0.34" stroke="${shade(color, 0.5)}" stroke-width="${width}"`)}
  ${line('M70 210L210 70M70 290L290 70', '#FFF', 18, 'opacity="0.55"')}${more}`;

const octagon = 'M130 22H382L490 130V382L382 490H130L22 382V130Z';
const corners = (color, width) => around(4, () => line('M10 120V44Q10 10 44 10H120', color, width));
const rail = d => color => line(d, color, 22, 'opacity="0.6"');

const figures = {
  ...Object.fromEntries(Object.entries(Bodies).map(([name, body]) => [`gem${name}`, gem(body)])),
  ...faces,
  lightBox: color => crate(color, `<path d="M256 120L292 220L392 256L292 292L256 392L220 292L120 256L220 220Z" fill="#FFF"/>`),
  goldCube: color => crate(color, line('M256 170V342M170 256H342', shade(color, 0.7), 52)),
  silverCube: color => crate(color, line('M110 110L402 402M402 110L110 402', shade(color, 0.4), 36)),
  glass: color => glass(color, 12, line('M498 300L400 330L370 410L300 440L290 498M400 330L340 290', '#FFF', 7, 'opacity="0.7"')),
  strongGlass: color => glass(color, 26, box(70, 24, `fill="${color}" fill-opacity="0.2" stroke="#FFF" stroke-opacity="0.6" stroke-width="10"`) +
    around(4, () => '<circle cx="48" cy="48" r="22" fill="#FFF"/>')),
  chip: color => around(4, () => times(4, i => line(`M${154 + i * 68} 30V90`, '#FFD159', 26))) +
    box(70, 30, `fill="#12305A" stroke="${color}" stroke-width="14"`) + box(170, 14, `fill="${color}" opacity="0.7"`),
  tower: color => `${downward('gTower', '#2A4E86', '#0A1838')}<path d="${octagon}" fill="url(#gTower)" stroke="${color}" stroke-width="8"/>
    ${around(8, () => line('M256 52V92', color, 10, 'opacity="0.7"'))}<circle cx="256" cy="256" r="140" fill="${Dark}"/>${circle(color, 140, 12)}`,
  hatch: color => `${downward('gHatch', '#44659C', '#14274E')}<circle cx="256" cy="256" r="230" fill="url(#gHatch)"/>${circle(color, 230, 8)}
    ${around(6, () => line('M256 30Q330 70 346 150', Dark, 8))}<circle cx="256" cy="256" r="128" fill="${Dark}"/>${circle(color, 128, 8)}`,
  saw: color => around(12, () => `<path d="M216 86L290 30L300 96Z" fill="${color}"/>`) +
    `<circle cx="256" cy="256" r="178" fill="${color}"/><circle cx="256" cy="256" r="132" fill="${shade(color, -0.45)}"/>` +
    around(3, () => `<circle cx="256" cy="172" r="26" fill="${Dark}"/>`) + `<circle cx="256" cy="256" r="36" fill="${Evil}"/>`,
  pit: color => box(14, 40, `fill="#12040E" stroke="${color}" stroke-width="16" stroke-dasharray="52 30"`),
  lid: color => `${downward('gLid', shade(color, 0.2), shade(color, -0.5))}<rect width="512" height="512" fill="url(#gLid)"/>` +
    times(5, i => line(`M${i * 128 - 30} 512L${i * 128 + 30} 400`, '#FFD159', 40, 'opacity="0.7"')),
  cell: color => `${downward('gCell', shade(color, -0.8), shade(color, -0.66))}
    ${box(12, 44, `fill="url(#gCell)" stroke="${shade(color, -0.48)}" stroke-width="7"`)}`,
  lit: color => box(14, 44, `fill="${color}" fill-opacity="0.2" stroke="${color}" stroke-width="14"`),
  veil: color => box(0, 0, `fill="${color}" opacity="0.66"`),
  slab: color => box(0, 34, `fill="${color}"`),
  rim: color => times(6, i => box(8 + i * 9, 110 - i * 9, `fill="${color}" opacity="0.03"`)) + box(58, 32, `fill="${color}"`),
  frame: color => box(10, 34, `fill="none" stroke="${color}" stroke-width="5" opacity="0.8"`) + corners(color, 13),
  rival: color => box(16, 34, `fill="none" stroke="${color}" stroke-width="7" stroke-dasharray="22 16"`),
  sealed: color => box(10, 34, `fill="${color}" fill-opacity="0.14" stroke="${color}" stroke-width="14"`),
  link: color => line('M120 256H420', Dark, 130) + line('M120 256H420', color, 76),
  dot: color => `<circle cx="256" cy="256" r="210" fill="${color}" stroke="${Dark}" stroke-width="70"/>`,
  spike: color => `<path d="M256 470L50 70H462Z" fill="${color}" stroke="${Dark}" stroke-width="64" stroke-linejoin="round"/>`,
  hoop: color => circle(color, 200, 56),
  thinHoop: color => circle(color, 232, 36),
  faint: color => circle(color, 232, 36, 0.2) + line('M256 176V336M176 256H336', color, 34, 'opacity="0.8"'),
  rhomb: color => line('M256 70L442 256L256 442L70 256Z', color, 16, 'opacity="0.7"') + around(4, () => line('M216 160L256 200L296 160', color, 22)),
  arrow: color => `<path d="M50 256L230 90V190H460V322H230V422Z" fill="${color}" stroke="${Dark}" stroke-width="20" stroke-linejoin="round"/>`,
  arrowUp: color => about(figures.arrow(color), 1, 90),
  arrowDown: color => about(figures.arrow(color), 1, -90),
  slime: color => `<path d="${Bodies.Metall}" fill="${color}" fill-opacity="0.72" stroke="${shade(color, -0.4)}" stroke-width="26"/>` +
    times(7, i => `<circle cx="${n(110 + scatter(i) * 290)}" cy="${n(110 + scatter(i + 9) * 290)}" r="${n(20 + scatter(i + 3) * 30)}"
      fill="${shade(color, -0.35)}" stroke="#FFF" stroke-opacity="0.6" stroke-width="7"/>`),
  cloud: color => `<linearGradient id="gCloud" gradientUnits="userSpaceOnUse" x1="0" y1="130" x2="0" y2="380">
    <stop stop-color="${shade(color, 0.25)}"/><stop offset="1" stop-color="${shade(color, -0.6)}"/></linearGradient><g fill="url(#gCloud)">
    <circle cx="240" cy="236" r="104"/><circle cx="356" cy="268" r="78"/><circle cx="136" cy="280" r="66"/>
    <rect x="24" y="280" width="464" height="100" rx="50"/></g>`,
  // The armour of a hired hero, its helmet apart. Its eye sits on the breast.
  wearer: color => `${downward('gWearer', shade(color, 0.25), shade(color, -0.55))}<g fill="url(#gWearer)" stroke="${Dark}" stroke-width="14"
    stroke-linejoin="round">${mirrored('<path d="M150 240Q40 220 20 330Q24 400 66 424Q120 380 146 300Z"/>')}
    <path d="M140 236Q256 280 372 236L400 330Q392 440 256 500Q120 440 112 330Z"/></g>
    <circle cx="256" cy="372" r="50" fill="${Dark}"/>`,
  wearerEye: color => `${figures.wearer(color)}<circle cx="256" cy="372" r="36" fill="#00FFFF"/><circle cx="256" cy="372" r="16" fill="#FFF"/>`,
  platform: color => `${downward('gStage', shade(color, -0.4), shade(color, -0.85))}<path d="M20 256Q256 420 492 256Z" fill="url(#gStage)"/>
    <ellipse cx="256" cy="256" rx="236" ry="36" fill="${shade(color, -0.6)}" stroke="${color}" stroke-width="4"/>`,
  // The halves of a key: laid over each other by 60, their teeth meet.
  keyBow: color => circle(color, 110, 64) +
    `<path d="M224 350H288V456L268 508L250 470L238 500L224 462Z" fill="${color}" stroke="${color}" stroke-width="4"/>`,
  keyBit: color => `<path d="M288 2L268 54L250 16L238 46L224 8V300H288Z" fill="${color}" stroke="${color}" stroke-width="4"/>` +
    line('M256 190H370M256 296H390', color, 64),
  divide: color => `${halo(color, 256, 0.3)}<ellipse cx="256" cy="256" rx="18" ry="256" fill="${color}" opacity="0.5"/>
    <ellipse cx="256" cy="256" rx="7" ry="250" fill="${shade(color, 0.8)}"/>`,
  railAcross: rail('M0 256H512'), railUp: rail('M256 0V512'),
  railLeftTop: rail('M256 512V256H512'), railRightTop: rail('M256 512V256H0'),
  railLeftBottom: rail('M256 0V256H512'), railRightBottom: rail('M256 0V256H0'),
};

// ---- motions ----

const sparks = (color, t, count = 12) => around(count, i => {
  const way = (70 + 170 * scatter(i) ** 0.5) * easeOut(t);
  return `<circle cx="256" cy="${n(256 - way)}" r="${n((1 - t) * (10 + 14 * scatter(i + 20)))}" fill="${shade(color, (i % 2) * 0.7)}"/>`;
});

function zigzag(seed, color, opacity) {
  const d = `M0 256${times(7, i => `L${(i + 1) * 64} ${n(256 + (scatter(seed * 7 + i) - 0.5) * 130)}`)}L512 256`;
  return `<g opacity="${n(clamp(opacity))}">${line(d, color, 44, 'opacity="0.4"')}${line(d, '#FFF', 14)}</g>`;
}

const onDisc = (actor, color, scale) =>
  `<circle cx="256" cy="256" r="${n(196 * scale)}" fill="${Dark}" opacity="0.85"/>${circle(color, 196 * scale, 16)}${about(actor, 0.56 * scale)}`;

// t runs from 0 to 1; round is for loops, and stops one frame short of it. The actor is an icon or a figure.
const plays = {
  // still pictures
  small: ({ actor }) => about(actor, 0.7),
  ghost: ({ actor }) => about(actor, 1, 0, 0.13),
  disc: ({ actor, color }) => onDisc(actor, color, 1.24),
  // once
  burst: ({ t, color, actor }) => halo(color, 110 + 140 * easeOut(t), 1 - t) + circle(shade(color, 0.5), 40 + 190 * easeOut(t), 26 * (1 - t), 1 - t) +
    sparks(color, t) + (actor && about(actor, 0.4 + 0.4 * easeOut(t), 0, 1.4 - 1.4 * t)),
  sparks: ({ t, color }) => sparks(color, t, 10),
  wave: ({ t, color }) => circle(color, 20 + 210 * easeOut(t), 44 * (1 - t) + 4, 0.5 - 0.5 * t) + circle(shade(color, 0.6), 30 + 215 * easeOut(t), 8, 1 - t),
  gather: ({ t, color, actor }) => halo(color, 60 + 150 * t, t) + about(sparks(color, 0.95 - 0.9 * t), 1, 80 * t) +
    circle(color, 230 - 150 * t, 10, Math.sin(t * Math.PI)) + (actor && about(actor, 0.55 * t, 0, t)),
  pop: ({ t, color, actor }) => halo(color, 230, Math.sin(t * Math.PI)) + about(actor, 0.72 * easeOut(t * 2.2), 0, 4 - 4 * t),
  appear: ({ t, actor }) => about(actor, 0.2 + 0.8 * easeOut(t), 0, t * 2.5),
  vanish: ({ t, actor }) => about(actor, 1 - 0.6 * t, 0, 1 - t),
  unscrew: ({ t, actor }) => about(actor, 1 - 0.7 * t, 120 * t, 1.5 - 1.5 * t),
  strike: ({ t, color, actor }) => (t > 0.5 ? sparks(color, 2 * t - 1) : '') + about(actor, 0.62, 50 - 80 * clamp(2 * t) ** 2, 5 - 5 * t),
  shatter: ({ t, color }) => halo(color, 220, 0.8 - 2 * t) + around(9, i => `<g transform="translate(256 ${n(190 - 130 * easeOut(t))})
    rotate(${n(300 * t * (scatter(i) - 0.5))}) scale(${n(1 - 0.6 * t)})"><path d="M0 44L-38 -34L44 -46Z" fill="${shade(color, scatter(i + 5) - 0.4)}"
    opacity="${n(clamp(2 - 2 * t))}"/></g>`),
  bolt: ({ t, frame, color }) => zigzag(frame, color, 2 - 2 * t),
  lines: ({ t, color }) => times(11, i => {
    const age = clamp(2 * t - scatter(i)), half = 256 * easeOut(age);
    return line(`M${n(256 - half)} ${24 + 46 * i}H${n(256 + half)}`, shade(color, 0.5 * scatter(i + 20)), 1 + 3 * scatter(i + 40),
      `opacity="${n(Math.sin(age * Math.PI))}"`);
  }),
  cross: ({ t, color }) => around(4, () => line(`M196 ${n(230 - 190 * t)}L256 ${n(190 - 176 * t)}L316 ${n(230 - 190 * t)}`, color, 24, `opacity="${n(1 - t * t)}"`)),
  flash: ({ t, color }) => halo(color, 256 * Math.sin(t * Math.PI) ** 0.5, 1) + about(around(12, () =>
    `<path d="M256 256L244 10H268Z" fill="${shade(color, 0.6)}" opacity="0.5"/>`), Math.sin(t * Math.PI), 50 * t, Math.sin(t * Math.PI)),
  // of a figure; all but the fall end as they began
  shiver: ({ t, frame, actor }) => about(actor, 0.94 - 0.12 * Math.sin(t * Math.PI), (frame % 2 ? 5 : -5) * Math.sin(t * Math.PI)),
  reel: ({ t, actor }) => halo(Evil, 240, 1 - t) + about(actor, 0.94, -24 * Math.sin(t * Math.PI) * (1 - t)),
  lunge: ({ t, color, actor }) => halo(color, 250, Math.sin(t * Math.PI)) + about(actor, 0.94, -16 * Math.sin(t * 2 * Math.PI) * t),
  nod: ({ t, actor }) => about(actor, 0.94, 5 * Math.sin(t * 4 * Math.PI)),
  cheer: ({ t, color, actor }) => sparks(color, t) + about(actor, 0.94 - 0.14 * Math.abs(Math.sin(t * 2 * Math.PI))),
  fall: ({ t, actor }) => about(actor, 0.94 - 0.2 * t, -90 * t * t, 1 - 0.6 * t),
  // loops
  sign: ({ round, color, actor }) => onDisc(actor, color, 1 + 0.07 * Math.sin(round * 2 * Math.PI)),
  breathe: ({ round, actor }) => about(actor, 0.94 + 0.04 * Math.sin(round * 2 * Math.PI)),
  shine: ({ round, color, actor }) => halo(color, 256, 0.75 + 0.25 * Math.sin(round * 2 * Math.PI)) + about(actor, 0.7),
  spin: ({ round, actor }) => about(actor, 0.94, 120 * round),
  orbit: ({ round, color }) => circle(color, 222, 8, 0.55) + about(around(6, () => `<circle cx="256" cy="34" r="17" fill="${shade(color, 0.5)}"/>`), 1, 60 * round),
  storm: ({ frame, color }) => halo(color, 200, 0.8) + around(3, i => zigzag(frame * 3 + i, color, 0.9)),
  embers: ({ round, color }) => around(28, i => {
    const age = (round + scatter(i)) % 1;
    return `<circle cx="256" cy="${n(256 - 80 - 165 * age)}" r="${n(4 + 5 * scatter(i + 20))}" fill="${shade(color, (i % 3) * 0.3)}"
      opacity="${n(0.9 * Math.sin(age * Math.PI))}"/>`;
  }),
  mist: ({ round, color }) => times(8, i => {
    const age = (round + scatter(i)) % 1;
    return `<circle cx="${n(90 + 330 * scatter(i + 11))}" cy="${n(440 - 340 * age)}" r="${n(16 + 24 * age)}" fill="${color}"
      opacity="${n(0.6 * Math.sin(age * Math.PI))}"/>`;
  }),
};

const motions = Object.fromEntries(Object.entries(plays).map(([name, play]) =>
  [name, scene => play({ ...scene, t: scene.frames > 1 ? clamp(scene.frame / (scene.frames - 1)) : 1, round: scene.frame / scene.frames })]));

module.exports = { figures, motions };
