import { getDefaultMapFont } from '@/chart/layers/layerStyles';
import { getColor, LIGHT_MODE } from '@/chart/mapColors';
import type { MapLayerStyle } from '@/chart/view/parts';
import { platform } from '@/platform';

/** What differs with the side on which a box opens. The last one stands for any other value. */
const bySide = (topLeft: unknown, topRight: unknown, bottomLeft: unknown, bottomRight: unknown) => {
  const value = (given: unknown) => (Array.isArray(given) ? ['literal', given] : given);
  return [
    'match',
    ['get', 'position'],
    'TOP_LEFT',
    value(topLeft),
    'TOP_RIGHT',
    value(topRight),
    'BOTTOM_LEFT',
    value(bottomLeft),
    value(bottomRight),
  ];
};

/** Degrees by which the arrow, which points up, is turned to the box's corner. */
const ARROW_ROTATION = bySide(135, 225, 45, 315);
/** The corner of a box that lies nearest to its point. */
const NEAR_CORNER = bySide('bottom-right', 'bottom-left', 'top-right', 'top-left');

const OVERLAPPING = { iconAllowOverlap: true, textAllowOverlap: true, iconPadding: 0, textPadding: 0 };

const arrow = (iconImage: string): MapLayerStyle => ({
  ...OVERLAPPING,
  iconImage,
  iconAnchor: 'top',
  iconRotate: ARROW_ROTATION,
});

const block = (
  iconImage: string,
  white: string,
  textSize: number,
  padding: number,
  textOffset: unknown[],
): MapLayerStyle => ({
  ...OVERLAPPING,
  iconImage,
  iconTextFit: 'both',
  iconTextFitPadding: [padding, padding, padding, padding],
  textField: ['get', 'text'],
  textFont: [getDefaultMapFont()],
  textSize,
  textColor: white,
  textJustify: 'left',
  textAnchor: NEAR_CORNER,
  textOffset,
});

/** The box of the chosen route is larger than that of the other one, which has to be read on a boat as well. */
export const routeCalloutStyles = (white: string) =>
  ({
    CALLOUT_ARROW_ACTIVE: arrow('RouteCalloutArrowSelected'),
    CALLOUT_ARROW_INACTIVE: arrow('RouteCalloutArrowDeselected'),
    CALLOUT_BLOCK_ACTIVE: block(
      'SelectedRouteCalloutBackground',
      white,
      14,
      10,
      bySide([-1.2, -1], [1.2, -1], [-1.2, 1.3], [1.2, 1.3]),
    ),
    CALLOUT_BLOCK_INACTIVE: block(
      'RouteCalloutBackgroundDeselected',
      white,
      12,
      5,
      bySide([-1.1, -1.1], [1.1, -1.1], [-1.1, 1.1], [1.1, 1.1]),
    ),
  }) satisfies Record<string, MapLayerStyle>;

/** A box with weather has two parts: the time beside the sky, and the figures under it. */
export const weatherCalloutStyles = () => {
  const isIOS = platform().device.os === 'ios';
  const shared = {
    ...OVERLAPPING,
    iconSize: 1,
    iconAnchor: NEAR_CORNER,
    textFont: [getDefaultMapFont()],
    textSize: 16,
    textColor: getColor('BACKGROUND', LIGHT_MODE),
    textJustify: 'left',
  };
  const besideSky = (half: number) => {
    const [left, above, below] = isIOS ? [-1.8, half - 5.8, 1.6 - half] : [-2, half - 6, 1.6 - half];
    return bySide([left, above], [4.5, above], [left, below], [4.5, below]);
  };
  return {
    WEATHER_TOP_BLOCK: {
      ...shared,
      iconImage: ['get', 'weatherIcon'],
      iconOffset: bySide([-10, -73], [10, -73], [-10, 10], [10, 10]),
      textField: ['get', 'timeInfo'],
      textAnchor: NEAR_CORNER,
      // Two lines have the same middle as one.
      textOffset: ['case', ['==', ['get', 'hasDay'], 1], besideSky(0.6), besideSky(0)],
    },
    WEATHER_BOTTOM_BLOCK: {
      ...shared,
      iconImage: 'weather_callout_bottom',
      iconOffset: bySide([-10, -10], [10, -10], [-10, 63], [10, 63]),
      textField: ['get', 'weatherInfo'],
      textAnchor: bySide('bottom-left', 'bottom-left', 'top-left', 'top-left'),
      textOffset: isIOS
        ? bySide([-7.2, -1], [1.3, -1], [-7.2, 4], [1.3, 4])
        : bySide([-7, -1], [1.3, -1], [-7, 4], [1.3, 4]),
    },
    WEATHER_ARROW: arrow('weather_callout_arrow'),
  } satisfies Record<string, MapLayerStyle>;
};
