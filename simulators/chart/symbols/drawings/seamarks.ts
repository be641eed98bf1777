/*
 * Builds pictures of buoys, beacons and lights from SVG outlines. Buoys and beacons go through
 * mark, which puts the foot first and the given shapes over it. Shapes are painted in list order,
 * so a line that must stay visible comes after the fills it borders. The light and the flare skip
 * mark: they start from 13 13, the middle of a square of their own.
 */
import { type Drawing, disc, GREEN, INK, MAGENTA, RED, type Shape, YELLOW } from './shapes';

// The foot of each mark is the middle of its lower edge: there the thing itself is.

const WIDTH = 22;
const HEIGHT = 30;
/**
 * Has no fill, so a shape that spreads only this stays hollow and can frame what was painted
 * before it.
 */
const outlined = { stroke: INK, width: 1.1 };

/**
 * Centred on half of WIDTH and reaching from 26.5 to 29.5, just within HEIGHT.
 */
const FOOT: Shape = { outline: disc(11, 28, 1.5), fill: '#ffffff', ...outlined };
const mark = (...shapes: Shape[]): Drawing => ({ width: WIDTH, height: HEIGHT, shapes: [FOOT, ...shapes] });

/**
 * All three bodies end at 26.5, where the foot begins: 13 + 13.5 here, 11.5 + 15 for the other
 * two.
 */
const CAN = 'M6.5 13h9v13.5h-9z';
const CONE = 'M11 11.5l5.8 15h-11.6z';
const PILLAR = 'M9 11.5h4l2.6 15h-9.2z';

const can = (fill: string) =>
  mark({ outline: CAN, fill, ...outlined }, { outline: 'M8 4.5h6v6h-6z', fill, ...outlined });
const cone = (fill: string) =>
  mark({ outline: CONE, fill, ...outlined }, { outline: 'M11 3.5l3.6 6.5h-7.2z', fill, ...outlined });

/**
 * Both start at the left end of the flat side, so the starting height depends on the direction. An
 * upper cone starts at 5.4 to point up and at 0.6 to point down, and fills 0.6 to 5.4 either way;
 * a lower one fills 6 to 10.8.
 */
const UP = 'h7l-3.5 -4.8z';
const DOWN = 'h7l-3.5 4.8z';
/** Two black cones tell the side, and so do the bands: black is where the cones point. */
const cardinal = (upper: string, lower: string, bands: [string, string, string]) =>
  mark(
    { outline: 'M9 11.5h4l0.9 5h-5.8z', fill: bands[0] },
    { outline: 'M8.1 16.5h5.8l0.85 5h-7.5z', fill: bands[1] },
    { outline: 'M7.25 21.5h7.5l0.85 5h-9.2z', fill: bands[2] },
    { outline: PILLAR, ...outlined },
    { outline: `M7.5 ${upper === UP ? 5.4 : 0.6}${upper}`, fill: INK, stroke: INK, width: 0.6 },
    { outline: `M7.5 ${lower === UP ? 10.8 : 6}${lower}`, fill: INK, stroke: INK, width: 0.6 },
  );

/**
 * The line ends at 10.5, the lower edge of both beacon tops.
 */
const pole = (...shapes: Shape[]) => mark({ outline: 'M11 26.5v-16', stroke: INK, width: 1.8 }, ...shapes);

export const SEAMARKS: Record<string, Drawing> = {
  buoy_can_red: can(RED),
  buoy_can_green: can(GREEN),
  buoy_cone_red: cone(RED),
  buoy_cone_green: cone(GREEN),
  buoy_north: cardinal(UP, UP, [INK, INK, YELLOW]),
  buoy_east: cardinal(UP, DOWN, [INK, YELLOW, INK]),
  buoy_south: cardinal(DOWN, DOWN, [YELLOW, YELLOW, INK]),
  buoy_west: cardinal(DOWN, UP, [YELLOW, INK, YELLOW]),
  buoy_danger: mark(
    { outline: PILLAR, fill: INK },
    { outline: 'M8.1 16.5h5.8l0.85 5h-7.5z', fill: RED },
    { outline: PILLAR, ...outlined },
    { outline: disc(11, 3, 2.3), fill: INK, stroke: INK, width: 0.6 },
    { outline: disc(11, 8.4, 2.3), fill: INK, stroke: INK, width: 0.6 },
  ),
  buoy_special: mark(
    { outline: PILLAR, fill: YELLOW, ...outlined },
    { outline: 'M8 4l6 6m0 -6l-6 6', stroke: INK, width: 3.4 },
    { outline: 'M8 4l6 6m0 -6l-6 6', stroke: YELLOW, width: 1.8 },
  ),
  beacon_red: pole({ outline: 'M7.5 4h7v6.5h-7z', fill: RED, ...outlined }),
  beacon_green: pole({ outline: 'M11 3l4.4 7.5h-8.8z', fill: GREEN, ...outlined }),
  light: {
    width: 26,
    height: 26,
    shapes: [
      {
        outline: 'M13 13c4 -1.6 8 -4.4 11.6 -9.6c-0.4 -1.4 -1.4 -2.2 -2.8 -2.4c-5 3.4 -7.6 7.6 -8.8 12z',
        fill: MAGENTA,
      },
      {
        outline: 'M13 7.4l1.6 3.8l4.1 0.3l-3.1 2.7l1 4l-3.6 -2.2l-3.6 2.2l1 -4l-3.1 -2.7l4.1 -0.3z',
        fill: YELLOW,
        stroke: INK,
        width: 0.9,
      },
      { outline: disc(13, 13, 1), fill: INK },
    ],
  },
  /** Beside a buoy that has one. */
  flare: {
    width: 26,
    height: 26,
    shapes: [
      {
        outline: 'M13 13c4 -1.6 8 -4.4 11.6 -9.6c-0.4 -1.4 -1.4 -2.2 -2.8 -2.4c-5 3.4 -7.6 7.6 -8.8 12z',
        fill: MAGENTA,
      },
    ],
  },
};
