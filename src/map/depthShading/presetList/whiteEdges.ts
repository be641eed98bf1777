import { PaletteColors } from '@/chart/depthShading/depthShading';

const WIDTH = 2;

/** Outlines a white band, which can't be seen on a white card. Two of them share the line between them. */
export const whiteEdges = (color: string, before?: string, after?: string) => {
  if (color !== PaletteColors.White) return undefined;
  const startsHere = before === undefined || before === PaletteColors.White;
  return {
    borderTopWidth: WIDTH,
    borderBottomWidth: WIDTH,
    borderLeftWidth: startsHere ? WIDTH : 0,
    borderRightWidth: after === undefined ? WIDTH : 0,
  };
};
