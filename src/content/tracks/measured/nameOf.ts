import type { Track } from '../track';

/** What was measured along a track: where it led, and what was known at each position. */
export type Measured = Pick<Track, 'geometry' | 'speed_distribution'>;

const rotated = (word: number, by: number) => (word << by) | (word >>> (32 - by));
/** The mixing step of MurmurHash3. */
const mixed = (sum: number, word: number, factor: number) => {
  const scrambled = Math.imul(rotated(Math.imul(word, factor), 15), 0x1b873593);
  return (Math.imul(rotated(sum ^ scrambled, 13), 5) + 0xe6546b64) | 0;
};

/** A sum of 64 bits. */
const createDigest = () => {
  const number = new Float64Array(1);
  const words = new Uint32Array(number.buffer);
  let [first, second] = [0, 1];
  const addWord = (word: number) => {
    first = mixed(first, word, 0xcc9e2d51);
    second = mixed(second, word, 0x9e3779b1);
  };
  return {
    addWord,
    addNumber(value: number) {
      // In a text, zero has no sign.
      number[0] = value + 0;
      addWord(words[0]!);
      addWord(words[1]!);
    },
    text: () => [first, second].map((sum) => (sum >>> 0).toString(16).padStart(8, '0')).join(''),
  };
};

const wordOf = (text: string) => {
  let word = 0;
  for (let index = 0; index < text.length; index++) {
    word = mixed(word, text.charCodeAt(index), 0xcc9e2d51);
  }
  return word;
};

/**
 * The name of what was measured: the same for the same numbers, whoever has written them, and in whatever order each sample
 * has its fields. The cloud's copy of a track must not look as if somebody had changed it.
 */
export const nameOf = ({ geometry, speed_distribution: samples = [] }: Measured): string => {
  const { addWord, addNumber, text } = createDigest();
  for (const position of geometry?.coordinates ?? []) {
    position.forEach(addNumber);
  }
  let names: string[] = [];
  let fields: [name: string, word: number][] = [];
  for (const sample of samples) {
    if (typeof sample === 'number') {
      addNumber(sample);
      continue;
    }
    const own = Object.keys(sample);
    if (own.length !== names.length || own.some((name, index) => name !== names[index])) {
      names = own;
      fields = own.toSorted().map((name) => [name, wordOf(name)]);
    }
    for (const [name, word] of fields) {
      const value: unknown = Reflect.get(sample, name);
      if (typeof value === 'number' && Number.isFinite(value)) {
        addWord(word);
        addNumber(value);
      } else if (typeof value !== 'number' && (value ?? null) !== null) {
        addWord(word);
        addWord(wordOf(JSON.stringify(value)));
      }
    }
  }
  return `${geometry?.coordinates.length ?? 0}-${text()}`;
};
