/*
 * Builds a picture as a list of filled SVG outlines on a canvas of 800 by 600, ordered from back
 * to front because later strokes cover earlier ones. Sky, sun, hills and water are laid down
 * first, then what the subject puts before them. Variation comes from `chance`, called with the
 * picture's number and a constant of its own for each use, so a new use needs an unused constant.
 */
import { chance } from '../chart/geometry/chance';

/** What a picture of a place shows in front of its hills. */
export const SUBJECTS = ['harbour', 'bay', 'fuel', 'ramp', 'house', 'boat'] as const;
export type Subject = (typeof SUBJECTS)[number];

export interface Stroke {
  /** In the language of SVG's paths. */
  outline: string;
  colour: string;
}

export const WIDTH = 800;
export const HEIGHT = 600;
const HORIZON = 330;

/** Sky above, sky below, far hills, near hills, water, what lies in the shade. */
const LIGHTS = [
  ['#8ec5e8', '#dcecf5', '#8fa9b5', '#5d7f72', '#3f86a8', '#2c6d8e'],
  ['#f0b27a', '#fbe3c4', '#b58b86', '#6d5a62', '#8d7f95', '#5f5674'],
  ['#9fb3c1', '#dfe5e9', '#a3b1b8', '#71857f', '#6f8fa0', '#557687'],
  ['#5f8fc4', '#cfe3f0', '#7f9db4', '#3f6f5c', '#2f7596', '#1f5877'],
] as const;

/**
 * Goes right, down and back left, and Z closes the left side: `box(0, 0, 800, 330)` gives "M0
 * 0h800v330h-800Z". Outlines can be joined as text, since each begins with its own M.
 */
const box = (x: number, y: number, width: number, height: number) =>
  `M${x} ${y}h${width}v${height}h${-width}Z`;

/**
 * Nine tops stand 100 apart, from the left edge to the right. With a height of 120, a chance of
 * 0.5 puts a top at 330 - 8 - 60 = 262.
 */
const hills = (number: number, purpose: number, height: number) => {
  const tops = Array.from({ length: 9 }, (_, at) => HORIZON - 8 - height * chance(number, at, purpose));
  // After `slice(1)` the index lags by one: `top` is where the curve ends and `tops[at]` where it
  // starts. Both control points lie halfway across at the height of their own end, so the curves
  // join level, without a kink.
  const curves = tops.slice(1).map((top, at) => {
    const x = at * 100;
    return `C${x + 50} ${tops[at]} ${x + 50} ${top} ${x + 100} ${top}`;
  });
  return `M0 ${tops[0]}${curves.join('')}V${HORIZON}H0Z`;
};

/**
 * `y` is the top edge of the hull: mast and cabin rise from it and the hull reaches 18 times the
 * size below. At size 1 the hull is 100 wide above and 72 below.
 */
const sailingBoat = (x: number, y: number, size: number, hull = '#f7f7f2'): Stroke[] => [
  { outline: `M${x - 50 * size} ${y}h${100 * size}l${-14 * size} ${18 * size}h${-72 * size}Z`, colour: hull },
  { outline: box(x - 2 * size, y - 130 * size, 4 * size, 130 * size), colour: '#d9d4c7' },
  { outline: box(x - 22 * size, y - 12 * size, 44 * size, 12 * size), colour: '#e6e1d6' },
];
const sail = (x: number, y: number, size: number): Stroke => ({
  outline: `M${x + 4 * size} ${y - 126 * size}L${x + 44 * size} ${y - 16 * size}H${x + 4 * size}Z`,
  colour: '#fffdf6',
});

/**
 * `y` is the ground: the wall rises 60 from it and the roof another 44, overhanging the wall by 8
 * on both sides.
 */
const house = (x: number, y: number, wall: string): Stroke[] => [
  { outline: box(x, y - 60, 96, 60), colour: wall },
  { outline: `M${x - 8} ${y - 60}L${x + 48} ${y - 104}L${x + 104} ${y - 60}Z`, colour: '#4b4f55' },
  { outline: `${box(x + 14, y - 46, 20, 22)}${box(x + 62, y - 46, 20, 22)}`, colour: '#fdf3cf' },
  { outline: box(x + 40, y - 40, 16, 40), colour: '#f3efe4' },
];

const WALLS = ['#a63d32', '#f0ead9', '#d9a441', '#55738a'];
/**
 * A chance of 0.6 gives floor(2.4) = 2, the third wall.
 */
const wallOf = (number: number) => WALLS[Math.floor(WALLS.length * chance(number, 50))] ?? '#a63d32';

const jetty: Stroke[] = [
  { outline: box(0, 430, 520, 16), colour: '#8a6f52' },
  { outline: [60, 180, 300, 420, 500].map((x) => box(x, 446, 8, 50)).join(''), colour: '#63503b' },
];

const inFront: Record<Subject, (number: number) => Stroke[]> = {
  // The jetty comes last, so that it covers the lower part of the larger hulls: at size 1.2 a hull
  // reaches from 415 to about 437, and the jetty begins at 430.
  harbour: (number) => [
    ...house(40, HORIZON + 6, wallOf(number)),
    ...house(180, HORIZON + 6, wallOf(number + 1)),
    ...[0, 1, 2, 3, 4].flatMap((at) => sailingBoat(110 + at * 125, 415, 0.8 + 0.4 * chance(number, at, 51))),
    ...jetty,
  ],
  bay: (number) => [
    { outline: 'M800 380C700 372 640 420 560 440C640 470 720 520 800 516Z', colour: '#c9b58c' },
    ...sailingBoat(230 + 200 * chance(number, 52), 440, 1.1),
  ],
  // The pump's foot, at 330 + 100, meets the top of the jetty at 430. The number is not used here:
  // only the background varies.
  fuel: () => [
    ...jetty,
    { outline: box(300, 330, 60, 100), colour: '#c8372d' },
    { outline: `${box(310, 342, 40, 26)}${box(290, 318, 80, 12)}`, colour: '#f4f4f0' },
    { outline: 'M360 350h22v60h8v-68h-30Z', colour: '#2b2f33' },
    ...sailingBoat(620, 450, 1),
  ],
  ramp: () => [
    { outline: 'M250 600L360 400H480L620 600Z', colour: '#b4b2a9' },
    { outline: 'M420 400L412 600H440L430 400Z', colour: '#a3a198' },
    ...sailingBoat(425, 450, 1.2),
  ],
  house: (number) => [
    { outline: 'M0 420C200 392 520 396 800 424V520H0Z', colour: '#7f8f6a' },
    ...house(180, 430, wallOf(number)),
    ...house(360, 436, wallOf(number + 3)),
  ],
  boat: (number) => [...sailingBoat(400, 430, 1.9), sail(400, 430, 1.9 + 0.2 * chance(number, 53))],
};

/** From the back to the front. */
export const sceneOf = (subject: Subject, number: number): Stroke[] => {
  // The 4 is the number of rows in LIGHTS and must grow with them, or a new row is never chosen.
  const [skyTop, skyBelow, far, near, water, shade] = LIGHTS[Math.floor(4 * chance(number, 54))] ?? LIGHTS[0];
  // Waves grow longer and thicker towards the viewer. The last begins at 594 and is about 5 high,
  // so it stays within the picture; those that run past the right edge are cut off there.
  const waves = Array.from({ length: 26 }, (_, at) => {
    const y = HORIZON + 14 + at * 10;
    return box(760 * chance(number, at, 55), y, 40 + at * 5, 2 + at / 8);
  });
  const sun = { x: 120 + 560 * chance(number, 56), y: 90 + 90 * chance(number, 57) };
  return [
    { outline: box(0, 0, WIDTH, HORIZON), colour: skyTop },
    { outline: `M0 ${HORIZON}V190C260 150 540 230 800 180V${HORIZON}Z`, colour: skyBelow },
    { outline: `M${sun.x - 28} ${sun.y}a28 28 0 1 0 56 0a28 28 0 1 0 -56 0Z`, colour: '#fff6d8' },
    { outline: hills(number, 58, 120), colour: far },
    { outline: hills(number, 59, 60), colour: near },
    { outline: box(0, HORIZON, WIDTH, HEIGHT - HORIZON), colour: water },
    { outline: waves.join(''), colour: shade },
    ...inFront[subject](number),
  ];
};
