import { isRecord } from '@/platform/isRecord';

/** What was measured along a track: where it led, and what was known at each position. It may have come damaged. */
export interface Measured {
  geometry?: unknown;
  speed_distribution?: unknown;
}

const rotated = (word: number) => (word << 13) | (word >>> 19);

const wordOf = (text: string) => {
  let word = 0;
  for (let index = 0; index < text.length; index++) {
    word = Math.imul(rotated(word ^ text.charCodeAt(index)), 0xcc9e2d51);
  }
  return word;
};

/** A sum of 64 bits over values, each with a word that tells what it is. A phone takes it of two hundred thousand for each day. */
const createDigest = () => {
  const number = new Float64Array(1);
  const words = new Uint32Array(number.buffer);
  let [first, second] = [0, 1];
  const addWords = (one: number, other: number) => {
    first = Math.imul(rotated(first ^ one ^ Math.imul(other, 0x85ebca6b)), 0xcc9e2d51) + 1;
    second = Math.imul(rotated(second ^ other ^ Math.imul(one, 0xc2b2ae35)), 0x9e3779b1) + 1;
  };
  return {
    add(kind: number, value: unknown) {
      // What is no number is nothing in a text, where zero has no sign, and nothing may as well lack.
      if (typeof value === 'number' && Number.isFinite(value)) {
        number[0] = value + 0;
        addWords(words[0]! ^ kind, words[1]!);
      } else if (typeof value !== 'number' && (value ?? null) !== null) {
        addWords(kind, wordOf(JSON.stringify(value)));
      }
    },
    text: () => [first, second].map((sum) => (sum >>> 0).toString(16).padStart(8, '0')).join(''),
  };
};

const digestOf = (positions: readonly unknown[], samples: readonly unknown[]) => {
  const { add, text } = createDigest();
  for (const position of positions) {
    if (Array.isArray(position)) {
      for (let index = 0; index < position.length; index++) add(index, position[index]);
    } else {
      add(0, position);
    }
  }
  let names: string[] = [];
  let fields: [name: string, word: number][] = [];
  for (const sample of samples) {
    if (!isRecord(sample)) {
      add(1, sample);
      continue;
    }
    const own = Object.keys(sample);
    if (own.length !== names.length || own.some((name, index) => name !== names[index])) {
      names = own;
      fields = [...own].sort().map((name) => [name, wordOf(name)]);
    }
    for (const [name, word] of fields) add(word, sample[name]);
  }
  return text();
};

const listIn = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
const listsIn = ({ geometry, speed_distribution }: Measured) => ({
  positions: listIn(isRecord(geometry) ? geometry.coordinates : geometry),
  samples: listIn(speed_distribution),
});

/** How many positions and samples it has. Its name begins so, whichever version has given that. */
export const countsOf = (measured: Measured): string => {
  const { positions, samples } = listsIn(measured);
  return `${positions.length}-${samples.length}-`;
};

/** How its name begins: by that alone it can be told from what it becomes when the boat sails on, or the cloud adds the wind. */
export const beginningOf = (measured: Measured): string => {
  const { positions, samples } = listsIn(measured);
  return `${countsOf(measured)}${digestOf(positions.slice(-1), samples.slice(-1))}-`;
};

/**
 * The name of what was measured: the same for the same numbers, whoever has written them, and in whatever order each sample
 * has its fields. The cloud's copy of a track must not look as if somebody had changed it.
 */
export const nameOf = (measured: Measured): string => {
  const { positions, samples } = listsIn(measured);
  return beginningOf(measured) + digestOf(positions, samples);
};
