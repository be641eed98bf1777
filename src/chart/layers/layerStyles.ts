import { getColor } from '../mapColors';
import type { MapLayerStyle } from '../view/parts';

type Stops = [zoom: number, size: number][];

const curve = (stops: Stops) => ['interpolate', ['linear'], ['zoom'], ...stops.flat()];

const TEXT_SIZES: Record<string, Stops> = {
  jumbo_large: [
    [4, 18],
    [6, 24],
  ],
  very_large: [
    [3, 13],
    [9, 22],
    [11, 22],
    [13, 26],
    [17, 30],
  ],
  large: [
    [3, 11],
    [6, 14],
    [9, 16],
    [11, 18],
    [13, 22],
    [17, 25],
  ],
  medium: [
    [3, 12],
    [9, 14],
    [11, 15],
    [13, 16],
    [17, 21],
  ],
  very_small: [
    [7, 8],
    [9, 9],
    [11, 11],
    [13, 12],
    [17, 13],
  ],
};
const DEFAULT_TEXT_SIZE: Stops = [
  [7, 11],
  [9, 12],
  [11, 13],
  [13, 14],
  [17, 18],
];

const ICON_SIZES: Record<string, Stops> = {
  large: [
    [8, 0.8],
    [11, 1],
    [17, 1.2],
  ],
  small: [
    [8, 0.4],
    [11, 0.6],
    [17, 0.8],
  ],
};
const DEFAULT_ICON_SIZE: Stops = [
  [8, 0.6],
  [11, 0.8],
  [16, 1],
];

/** How a label grows with the zoom. Names without a row of their own, such as "small", take the usual size. */
export const getTextSize = (name = '') => curve(TEXT_SIZES[name] ?? DEFAULT_TEXT_SIZE);
export const getIconSize = (name = '') => curve(ICON_SIZES[name] ?? DEFAULT_ICON_SIZE);

/** The one face that the chart's glyphs are made for. */
export const getDefaultMapFont = () => 'NotoSansRegular';
export const getHumanistSansSerifFont = getDefaultMapFont;
export const getSansSerifFont = getDefaultMapFont;

/** A broad line under what is selected. `width` is that of the closest view, in points. */
export const selectionLine = (color: string, width = 11): MapLayerStyle => ({
  lineColor: getColor('SELECTION', color),
  lineJoin: 'round',
  lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 4, 17, width],
});
