/*
 * Turns weather into colours for the pictures. A scale says which value of the weather it reads
 * and which colours belong to which values; painter makes a function of it that finds the two
 * steps around a value and mixes them. The steps must run from the highest value to the lowest, as
 * the search depends on it.
 */
import type { Weather } from './weather';

export type Colour = [red: number, green: number, blue: number];

interface Scale {
  of: (weather: Weather) => number;
  /** Values with their colours, the highest first. */
  steps: [value: number, colour: string][];
}

const WIND: Scale['steps'] = [
  [35, '#F54747'],
  [20, '#E06BEB'],
  [15, '#EB9773'],
  [10, '#7ACB3E'],
  [5, '#3EBE97'],
  [3, '#45ACCA'],
  [0, '#66B4F7'],
];

const TEMPERATURE: Scale['steps'] = [
  [50, '#862A0B'],
  [40, '#8E2C0C'],
  [30, '#ED6813'],
  [20, '#E3AC07'],
  [10, '#698F2A'],
  [0, '#6090C5'],
  [-10, '#89CECD'],
  [-20, '#8AC5CE'],
];

/** What the pictures show, by the names in their addresses, and the colours that the legend explains. */
export const SCALES: Partial<Record<string, Scale>> = {
  wind: { of: ({ windSpeed }) => windSpeed, steps: WIND },
  gust: { of: ({ gust }) => gust, steps: WIND },
  temperature: { of: ({ temperature }) => temperature, steps: TEMPERATURE },
  watertemp: { of: ({ waterTemperature }) => waterTemperature, steps: TEMPERATURE },
  precipitation: {
    of: ({ precipitation }) => precipitation,
    steps: [
      [50, '#C801C8'],
      [25, '#1429BE'],
      [20, '#3650F4'],
      [15, '#5192EE'],
      [10, '#59BAEB'],
      [5, '#69DAEF'],
      [2, '#8CF0F0'],
      [1, '#AAFF37'],
      [0, '#FFFFFF'],
    ],
  },
  waveandswell: {
    of: ({ waveHeight }) => waveHeight,
    steps: [
      [20, '#000000'],
      [10, '#FF00FF'],
      [8, '#990099'],
      [5, '#FF0000'],
      [4, '#FF9900'],
      [3, '#FCFC61'],
      [2, '#00CC33'],
      [1, '#00CCFF'],
      [0, '#0005C6'],
    ],
  },
  pressure: {
    of: ({ pressure }) => pressure,
    steps: [
      [1040, '#000000'],
      [1030, '#A0522C'],
      [1020, '#A78E63'],
      [1010, '#8DB2A7'],
      [1000, '#188993'],
      [900, '#006794'],
      [850, '#0000FF'],
    ],
  },
};

/**
 * Expects a # and six hexadecimal digits: '#F54747' gives 245, 71, 71.
 */
const read = (colour: string): Colour => {
  const part = (at: number) => Number.parseInt(colour.slice(at, at + 2), 16);
  return [part(1), part(3), part(5)];
};

/** The colour of the weather on a scale: between two steps it is mixed of theirs. */
export const painter = ({ of, steps }: Scale): ((weather: Weather) => Colour) => {
  // The colours are read once for each painter, not again for each weather that it paints.
  const colours = steps.map(([value, colour]) => ({ value, colour: read(colour) }));
  return (weather) => {
    const value = of(weather);
    const below = colours.findIndex((step) => step.value <= value);
    // A value under the whole scale gives -1, and at(-1) is the last step, so it takes the lowest
    // colour. One at or over the highest step has no upper neighbour and takes the highest colour.
    const lower = colours.at(below) ?? { value: 0, colour: [0, 0, 0] };
    const upper = colours[below - 1];
    if (!upper || below < 0) {
      return lower.colour;
    }
    // A wind of 7.5 lies halfway between 5 and 10, so the share is 0.5 and red is mixed from 62
    // and 122 to 92.
    const share = (value - lower.value) / (upper.value - lower.value);
    const mixed = (part: 0 | 1 | 2) =>
      Math.round(lower.colour[part] + share * (upper.colour[part] - lower.colour[part]));
    return [mixed(0), mixed(1), mixed(2)];
  };
};
