// Turns a voice of assets/Sounds.txt into samples. The same voice, shift and take always give the same ones.
const Rate = 22050;
const Ceiling = 0.7; // of a sample: leaves room for what the encoder adds
const Lead = { sound: 320, loop: 2000 }; // samples before the first note: the encoder would smear it over the edge
const ShortestRise = 0.002; // seconds; a steeper edge would be heard as a tick

// A tone is its partials: [multiple of the pitch, gain, how much sooner it dies away].
const series = (count, slope, fall = 0) => Array.from({ length: count }, (_, i) => [i + 1, (i + 1) ** -slope, i * fall]);
const Tones = {
  sine: [[1, 1, 0]],
  soft: series(3, 2),
  reed: series(9, 1.2).filter(([n]) => n % 2),
  saw: series(16, 1),
  pluck: series(7, 1.3, 2.5),
  pad: series(5, 1.6).flatMap(([n, gain]) => [[n * 0.998, gain, 0], [n * 1.002, gain * 0.6, 0]]),
  bell: [[1, 1, 0], [2, 0.35, 2], [2.76, 0.3, 4], [5.4, 0.15, 8]],
  metal: [[1, 1, 0], [1.47, 0.8, 1], [2.09, 0.7, 2], [2.56, 0.6, 2], [3.39, 0.5, 4], [4.23, 0.4, 5]],
};
const Vowels = [[730, 1090], [570, 840], [530, 1840], [300, 870], [390, 1990]]; // their two resonances

function chance(seed) {
  return () => {
    seed = (Math.imul(seed, 1664525) + 1013904223) | 0;
    return (seed >>> 8) / 2 ** 24;
  };
}

const Steps = 16384;
const Sines = Float32Array.from({ length: Steps }, (_, i) => Math.sin(2 * Math.PI * i / Steps));
const sine = turns => Sines[turns * Steps + 0.5 & Steps - 1];

// What lies 'below', 'around' or 'above' a pitch: one, or one for each sample. The filter begins with the end of the
// input, so that a loop stays one.
function filter(input, part, pitches, damping) {
  const output = new Float32Array(input.length);
  const isFixed = typeof pitches === 'number', isBand = part === 'around', isLow = part === 'below';
  for (let n = -Math.min(input.length, 2000), a = 0, b = 0, g = 0; n < input.length; ++n) {
    const i = n < 0 ? n + input.length : n;
    if (i % 16 === 0 || !g)
      g = Math.tan(Math.PI * Math.min((isFixed ? pitches : pitches[i]) / Rate, 0.45));
    const band = (a + g * (input[i] - b)) / (1 + g * (g + damping));
    const low = b + g * band;
    a = 2 * band - a;
    b = 2 * low - b;
    output[i] = isBand ? band : isLow ? low : input[i] - low - damping * band;
  }
  return output;
}

// What goes beyond the end of the mix goes on at its beginning.
function add(mix, samples, gain, from = 0) {
  for (let i = 0, at = from % mix.length; i < samples.length; ++i, at = at + 1 < mix.length ? at + 1 : 0)
    mix[at] += samples[i] * gain;
  return mix;
}

function glide(from, to, count) {
  const pitches = new Float64Array(count);
  for (let i = 0, pitch = from, step = (to / from) ** (1 / count); i < count; ++i, pitch *= step)
    pitches[i] = pitch;
  return pitches;
}

// In a loop every partial makes whole turns, so that the end meets the beginning.
function tone(partials, pitches, isHeld) {
  const samples = new Float32Array(pitches.length);
  const turns = isHeld && pitches.reduce((sum, pitch) => sum + pitch) / Rate;
  for (const [multiple, gain, fall] of partials) {
    const ratio = (isHeld ? Math.round(turns * multiple) / turns : multiple) / Rate;
    const decay = isHeld ? 1 : Math.exp(-fall / samples.length);
    for (let i = 0, phase = 0, level = gain; i < samples.length; ++i, level *= decay) {
      const step = pitches[i] * ratio;
      if (step < 0.45)
        samples[i] += level * sine(phase);
      phase += step;
    }
  }
  return samples;
}

// Density is the share of the samples that are not silent.
function noise(count, random, density = 1) {
  const samples = new Float32Array(count);
  for (let i = 0; i < count; ++i)
    samples[i] = random() < density ? random() * 2 - 1 : 0;
  return samples;
}

const Noises = {
  hiss: (pitches, random) => filter(filter(noise(pitches.length, random), 'around', pitches, 0.8), 'around', pitches, 0.8),
  rumble: (pitches, random) => filter(filter(noise(pitches.length, random), 'above', 45, 1.4), 'below', pitches, 1.2),
  crackle: (pitches, random) => filter(noise(pitches.length, random, 400 / Rate), 'around', pitches, 0.2),
  throat(pitches, random) {
    const [from, to] = [0, 1].map(() => Vowels[Math.floor(random() * Vowels.length)]);
    const breath = add(tone(series(30, 0.7), pitches), noise(pitches.length, random), 0.4);
    const resonance = n => filter(breath, 'around', glide(from[n], to[n], breath.length), 0.2);
    return add(resonance(0), resonance(1), 0.6);
  },
};

// The greatest mean of the squares in so many samples in a row, as an amplitude.
function strength(samples, width) {
  let sum = 0, most = 0;
  for (let i = 0; i < samples.length; ++i) {
    sum += samples[i] * samples[i] - (i < width ? 0 : samples[i - width] * samples[i - width]);
    most = Math.max(most, sum);
  }
  return Math.sqrt(most / width);
}

// How loud a note is at this share of its length: it rises, keeps, and falls to nothing.
function envelope({ seconds, rise, keep }, share) {
  const top = Math.max(rise, ShortestRise / seconds);
  if (share < top)
    return 0.5 - sine(0.25 + share / top / 2) / 2;
  const left = Math.min(1, (1 - share) / (1 - top - keep));
  return rise || keep ? 0.5 - sine(0.25 + left / 2) / 2 : left * left * left;
}

function note(layer, [from, to], random) {
  const { seconds, isHeld, depth } = layer;
  const count = Math.round(seconds * Rate);
  const [wobble, pulse] = [layer.wobble, layer.pulse].map(often => (isHeld ? Math.round(often * seconds) : often * seconds) / count);
  const pitches = glide(from, to, count);
  for (let i = 0; wobble && i < count; ++i)
    pitches[i] *= 1 + depth * sine(wobble * i);
  const samples = Tones[layer.wave] ? tone(Tones[layer.wave], pitches, isHeld) : Noises[layer.wave](pitches, random);
  const gain = layer.gain / (strength(samples, count) || 1);
  for (let i = 0; i < count; ++i)
    samples[i] *= gain * (isHeld ? 1 : envelope(layer, i / (count - 1))) * (pulse ? 0.6 + 0.4 * sine(pulse * i) : 1);
  return samples;
}

// What a layer plays: { from which sample on, samples, gain }.
function notesOf(layer, loop, shift, random) {
  const known = new Map(); // a tone is the same each time
  const count = layer.isHeld ? 1 : loop ? Math.round(loop / layer.every) : layer.steps.length * layer.times;
  const notes = [];
  for (let step = 0; step < count; ++step)
    for (const ends of layer.steps[step % layer.steps.length]) {
      if (!Tones[layer.wave] || !known.has(`${ends}`))
        known.set(`${ends}`, note(layer, ends.map(pitch => pitch * shift), random));
      for (let echo = 0; echo <= (layer.echo ? 3 : 0); ++echo)
        notes.push({ from: Math.round((layer.at + step * layer.every + echo * layer.echo) * Rate),
                     samples: known.get(`${ends}`), gain: layer.fade ** step * 0.35 ** echo });
    }
  return notes;
}

// Shift is in semitones, level in decibels below the greatest sample.
function synthesise({ layers, loop }, { shift, level, take }) {
  const random = chance(1 + take * 7919);
  const notes = layers.flatMap(layer => notesOf(layer, loop, 2 ** (shift / 12), random));
  const mix = new Float32Array(loop ? Math.round(loop * Rate) : Math.max(...notes.map(n => n.from + n.samples.length)));
  for (const { samples, gain, from } of notes)
    add(mix, samples, gain, from);

  // As the ear takes it: the deepest tones count less, and of a single sound its loudest tenth of a second.
  const loudness = strength(filter(mix, 'above', 80, 1.4), loop ? mix.length : Rate / 10);
  const gain = Math.min(10 ** (level / 20) / loudness, Ceiling / strength(mix, 1));
  const whole = new Float32Array(mix.length + (loop ? 0 : Lead.sound));
  return new Int16Array(add(whole, mix, gain * 32767, loop ? Lead.loop : Lead.sound));
}

module.exports = { Rate, Waves: [...Object.keys(Tones), ...Object.keys(Noises)], synthesise };
