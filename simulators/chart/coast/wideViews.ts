import { readFileSync } from 'node:fs';
import path from 'node:path';
import type { Polygon } from '../geometry/rings';
import { unpackLand } from './coastFile';

const fileOf = (name: string) => path.join(import.meta.dirname, `${name}.land`);

/** The world's land with its islands and fjords, each for views up to a zoom. */
export const WIDE_VIEWS = {
  country: { file: fileOf('country'), zoom: 5, units: 2 ** 15 },
  coast: { file: fileOf('coast'), zoom: 7, units: 2 ** 17 },
};

export const wideViewLand = (view: keyof typeof WIDE_VIEWS): Polygon[] => {
  const { file, units } = WIDE_VIEWS[view];
  return unpackLand(readFileSync(file), units);
};
