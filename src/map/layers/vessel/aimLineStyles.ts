/*
 * Holds the map styles for the aim line's distance arcs, their labels, the degree scale and the
 * course symbol. The label styles grow from one shared base, and the features must bring the
 * properties that the styles read, such as degree, time, radius and text.
 */
import { perTheme } from '@/design/theme/perTheme';
import type { ComposedTheme } from '@/ui/paper';
import { getColor } from '../../mapColors';
import type { MapLayerStyle } from '../../view/parts';
import { getDefaultMapFont } from '../symbolSizes';

/**
 * Rotation is aligned to the map, so labels turn with the chart and not with the screen.
 */
const LABEL: MapLayerStyle = {
  textAllowOverlap: true,
  textFont: [getDefaultMapFont()],
  textSize: 12,
  textColor: getColor('ROUTE_OUTLINE'),
  textRotationAlignment: 'map',
  textRotate: ['get', 'degree'],
};
/**
 * Offsets count in text sizes: 0.5 at size 12 moves the label 6 pixels down, away from the arc.
 */
const UNDER_ARC: MapLayerStyle = { ...LABEL, textAnchor: 'top', textOffset: [0, 0.5] };

/**
 * Only the arc's blue comes from the theme. On the degree scale the number sits 30 pixels out and
 * the tick 15.6, so they don't collide.
 */
export const aimLineStyles = perTheme(
  ({ colors }: ComposedTheme) =>
    ({
      AIM_LINE_DISTANCE_ARC: {
        lineColor: colors.universalBlue,
        lineJoin: 'round',
        lineCap: 'round',
        lineDasharray: [5, 5],
        lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 1, 17, 3],
      },
      AIM_LINE_DISTANCE_ARC_LABEL_TIME: { ...UNDER_ARC, textField: ['get', 'time'] },
      AIM_LINE_DISTANCE_ARC_LABEL_RADIUS: { ...UNDER_ARC, textField: ['get', 'radius'] },
      AIM_LINE_DEGREE_ARC_LABEL_NUMBER: { ...LABEL, textField: ['get', 'text'], textOffset: [0, -2.5] },
      // The letter makes a good tick.
      AIM_LINE_DEGREE_ARC_LABEL_MARKER: { ...LABEL, textField: 'l', textOffset: [0, -1.3] },
      COURSE_INDICATOR: {
        iconImage: 'waypoint_direction',
        iconIgnorePlacement: true,
        iconAllowOverlap: true,
        iconAnchor: 'bottom',
        iconSize: 0.6,
        iconRotationAlignment: 'map',
        iconRotate: ['get', 'degree'],
      },
    }) satisfies Record<string, MapLayerStyle>,
);
