/*
 * Draws round glasses filled with water to a level from 0 to 100, each with an arrow over it.
 * Every level gets three pictures, stored under names made from the level and the arrow's
 * direction.
 */
import { type Drawing, disc, type Shape } from './shapes';

const SIZE = 30;
const DEEP = '#0d4f86';
const WATER = '#3f9be0';

/** How high the water stands within a glass. */
const water = (level: number): Shape => {
  // The surface is a chord of the circle. At level 80 it lies 6.6 above the middle and is 8.8 wide
  // to each side; above 50 the larger arc is needed to go round the bottom. At 100 the chord has
  // no length and the arc vanishes, so glass draws a disc instead.
  const radius = 11;
  const up = 2 * radius * (level / 100) - radius;
  const half = Math.sqrt(Math.max(0, radius * radius - up * up));
  const isMost = up > 0 ? 1 : 0;
  return {
    outline: `M${15 - half} ${15 - up}a${radius} ${radius} 0 ${isMost} 0 ${2 * half} 0z`,
    fill: WATER,
  };
};

const glass = (level: number, ...shapes: Shape[]): Drawing => ({
  width: SIZE,
  height: SIZE,
  shapes: [
    { outline: disc(15, 15, 13), fill: '#ffffff', stroke: DEEP, width: 2 },
    level >= 100 ? { outline: disc(15, 15, 11), fill: WATER } : water(level),
    ...shapes,
  ],
});

/**
 * The wider white line goes first and leaves a rim of 1.1 on both sides, which sets the arrow off
 * from the water.
 */
const arrow = (outline: string): Shape[] => [
  { outline, stroke: '#ffffff', width: 4.6 },
  { outline, stroke: DEEP, width: 2.4 },
];
const RISING = arrow('M15 21.5v-13m-4.6 4.6l4.6 -4.6l4.6 4.6');
const FALLING = arrow('M15 8.5v13m-4.6 -4.6l4.6 4.6l4.6 -4.6');
const FLOWING = arrow('M8.5 15h13m-4.6 -4.6l4.6 4.6l-4.6 4.6');

const LEVELS = [0, 10, 20, 30, 40, 50, 60, 70, 80, 90, 100];
const named = (level: number) => String(level).padStart(3, '0');

/** `_f` while the tide comes in, `_e` while it goes out. */
export const TIDES: Record<string, Drawing> = Object.fromEntries(
  LEVELS.flatMap((level) => [
    [`ic_app_tidlev${named(level)}_f`, glass(level, ...RISING)],
    [`ic_app_tidlev${named(level)}_e`, glass(level, ...FALLING)],
    [`ic_app_curvel${named(level)}`, glass(level, ...FLOWING)],
  ]),
);
