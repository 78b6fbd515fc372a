// Makes the sounds of assets/Sounds.txt: node tools/sounds.js SOUNDS ASSETS FOLDER
// FOLDER/Sounds.made lists them. What ASSETS has a recording of is left out.
const fs = require('fs');
const path = require('path');
const { execFileSync } = require('child_process');
const { Rate, Waves, synthesise } = require('./synthesis');

const [tableFile, assets, folder] = process.argv.slice(2);
const Levels = { sound: -16, loop: -23, music: -18 }; // decibels
const Options = { at: 0, every: 0, times: 1, gain: 1, fade: 1, rise: 0, keep: 0, wobble: 0, depth: 0.04, pulse: 0, echo: 0 };
const TakeShifts = [0, 0, -0.8, 0.7, -1.5, 1.3]; // semitones

function numberOf(text) {
  if (!text || isNaN(text))
    throw new Error(`${text} is no number`);
  return Number(text);
}

function pitchOf(text) {
  const note = text.match(/^([A-G])([#b]?)(\d)$/);
  if (!note)
    return numberOf(text);
  const semitones = 'C D EF G A B'.indexOf(note[1]) + { '#': 1, b: -1, '': 0 }[note[2]] + 12 * note[3];
  return 440 * 2 ** ((semitones - 57) / 12);
}

function readLayer([wave, steps, seconds, ...options], voice) {
  if (!Waves.includes(wave))
    throw new Error(`no wave ${wave}`);
  const glideOf = text => [text.split('>')[0], text.split('>').pop()].map(pitchOf);
  const layer = { ...Options, wave, isHeld: seconds === 'hold' };
  layer.steps = steps.split(',').map(step => step === '-' ? [] : step.split('+').map(glideOf));
  layer.seconds = layer.isHeld && voice.loop ? voice.loop : numberOf(seconds);
  for (const [name, value] of options.map(option => option.split('='))) {
    if (!(name in Options))
      throw new Error(`no option ${name}`);
    layer[name] = numberOf(value);
  }
  layer.every ||= layer.seconds;
  return layer;
}

// The names that a pattern stands for, each with the number of its take.
function expand(pattern, take = 0) {
  const braces = pattern.match(/^(.*?)\{([^}]*)\}(.*)$/);
  if (!braces)
    return [[pattern, take]];
  const [, before, inside, after] = braces;
  const range = inside.match(/^(\d)\.\.(\d)$/);
  if (!range)
    return inside.split(',').flatMap(part => expand(before + part + after, take));
  const numbers = Array.from({ length: range[2] - range[1] + 1 }, (_, i) => Number(range[1]) + i);
  return numbers.flatMap(number => expand(before + number + after, number));
}

// What is in each file: a voice and how it is played.
function readTable(text) {
  const voices = new Map(), sounds = new Map();
  let voice, where;
  const readLine = line => {
    const words = line.match(/"[^"]*"|\S+/g);
    if (line.startsWith(' '))
      return voice.layers.push(readLayer(words, voice));
    if (line.startsWith('['))
      return where = line.slice(1, line.indexOf(']'));
    if (words[0].endsWith(':')) {
      const [name, kind = 'sound', seconds] = words;
      if (!(kind in Levels))
        throw new Error(`no kind ${kind}`);
      voice = { layers: [], level: Levels[kind], loop: kind === 'sound' ? 0 : numberOf(seconds) };
      return voices.set(name.slice(0, -1), voice);
    }
    const [names, name, shift = '0', louder = '0'] = words;
    if (!voices.has(name))
      throw new Error(`no voice ${name}`);
    const patterns = names.startsWith('"') ? [names.slice(1, -1)] : names.match(/(\{[^}]*\}|[^,])+/g);
    for (const [sound, take] of patterns.flatMap(pattern => expand(pattern))) {
      const file = `${where}/${sound}.ogg`;
      if (sounds.has(file))
        throw new Error(`${sound} stands here twice`);
      sounds.set(file, { name, voice: voices.get(name), take, level: voices.get(name).level + numberOf(louder),
                         shift: numberOf(shift) + TakeShifts[take % TakeShifts.length] });
    }
  };
  for (const line of text.replace(/ *\/\/.*/g, '').replace(/,\n */g, ',').split('\n').filter(l => l.trim()))
    try {
      readLine(line);
    } catch (error) {
      throw new Error(`${tableFile}: ${error.message}\n${line}`);
    }
  return sounds;
}

// Names with the same sound share one file on the disk.
function write(sounds) {
  const work = fs.mkdtempSync(path.join(folder, 'Sounds-'));
  try {
    const numbers = new Map();
    const keyOf = ({ name, shift, level, take }) => [name, shift, level, take].join();
    for (const [, sound] of sounds)
      if (!numbers.has(keyOf(sound))) {
        fs.writeFileSync(path.join(work, `${numbers.size}.raw`), synthesise(sound.voice, sound));
        numbers.set(keyOf(sound), numbers.size);
      }
    const options = ['--quiet', '--raw', '--raw-chan=1', `--raw-rate=${Rate}`, '--quality=6', '--serial=1'];
    execFileSync('oggenc', [...options, ...fs.readdirSync(work)], { cwd: work });
    for (const [file, sound] of sounds) {
      fs.mkdirSync(path.dirname(path.join(folder, file)), { recursive: true });
      fs.linkSync(path.join(work, `${numbers.get(keyOf(sound))}.ogg`), path.join(folder, file));
    }
  } finally {
    fs.rmSync(work, { recursive: true });
  }
}

try {
  const isMade = file => !fs.existsSync(path.join(assets, file));
  const sounds = [...readTable(fs.readFileSync(tableFile, 'utf8'))].filter(([file]) => isMade(file));
  const names = sounds.map(([file]) => file);
  const list = path.join(folder, 'Sounds.made');
  const old = fs.existsSync(list) ? fs.readFileSync(list, 'utf8').split('\n') : [];
  for (const file of [...old, ...names].filter(isMade))
    fs.rmSync(path.join(folder, file), { force: true });
  write(sounds);
  fs.writeFileSync(list, names.join('\n'));
} catch (error) {
  console.error(error.message);
  process.exit(1);
}
