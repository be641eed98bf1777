import { type Depths, depthAt } from '../depth/depths';

/** In points on the screen, about as the style writes them. */
const LETTER = 6.5;
const HEIGHT = 14;
const GAP = 6;
/** The same of a tile, in the middle of the views that show it. */
const TILE = 720;

/** Where a name can stand beside its dot, the best place first: by its edge there, as the renderer calls it. */
const SIDES = [
  ['left', 1, 0],
  ['right', -1, 0],
  ['bottom', 0, -1],
  ['top', 0, 1],
] as const;

/** The side on which a town's name crosses the shore least. */
export const nameSide = (
  depths: Depths,
  z: number,
  { name, x, y }: { name: string; x: number; y: number },
) => {
  const point = 2 ** -z / TILE;
  const [width, height] = [LETTER * name.length * point, HEIGHT * point];
  const crossing = SIDES.map(([side, right, down]) => {
    const middleX = x + right * (GAP * point + width / 2);
    const middleY = y + down * (GAP * point + height / 2);
    const places = [-0.5, -0.3, -0.1, 0.1, 0.3, 0.5].flatMap((across) =>
      [-0.4, 0.4].map((aside) => depthAt(depths, middleX + across * width, middleY + aside * height)),
    );
    const wet = places.filter((depth) => depth > 0).length;
    const dry = places.length - wet;
    // Where both are possible, a town's name stands ashore.
    return { side, crosses: Math.min(wet, dry) + (wet > dry ? 0.5 : 0) };
  });
  return crossing.reduce((best, next) => (next.crosses < best.crosses ? next : best)).side;
};
