/*
 * Holds the map styles of the aim line's figure for a theme: its dashed arcs, their labels, the
 * degree scale and the course mark. The labels share one base style, which turns with the map by
 * the degree of their feature, and differ in the property they show and in their offset.
 */
import { getDefaultMapFont } from '@/chart/layers/layerStyles';
import { DARK_MODE, getColor, LIGHT_MODE } from '@/chart/mapColors';
import type { MapLayerStyle } from '@/chart/view/parts';
import { perTheme } from '@/design/theme/perTheme';
import type { ComposedTheme } from '@/ui/paper';

/** What is dark blue by day can't be read on a dark chart: there the labels take the colour of their arcs. */
const labelStyle = ({ dark, colors }: ComposedTheme): MapLayerStyle => ({
  textAllowOverlap: true,
  textFont: [getDefaultMapFont()],
  textSize: 12,
  textColor: dark ? colors.universalBlue : getColor('ROUTE_OUTLINE'),
  textHaloColor: getColor('LAND_LABEL_HALO', dark ? DARK_MODE : LIGHT_MODE),
  textHaloWidth: 1.5,
  textRotationAlignment: 'map',
  textRotate: ['get', 'degree'],
});

export const aimLineStyles = perTheme((theme: ComposedTheme) => {
  const label = labelStyle(theme);
  // Offsets are in ems and turn with the text, so half an em down, 6 points at this text size,
  // puts the label on the boat's side of the outer arc.
  const underArc = { ...label, textAnchor: 'top', textOffset: [0, 0.5] };
  // On the degree scale the tick is lifted by 1.3 ems and the number by 2.5, about 16 and 30
  // points, so the number stands beyond its tick. The arc's width grows evenly with the zoom, for
  // instance to 2 at zoom 13.
  return {
    AIM_LINE_DISTANCE_ARC: {
      lineColor: theme.colors.universalBlue,
      lineJoin: 'round',
      lineCap: 'round',
      lineDasharray: [5, 5],
      lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 1, 17, 3],
    },
    AIM_LINE_DISTANCE_ARC_LABEL_TIME: { ...underArc, textField: ['get', 'time'] },
    AIM_LINE_DISTANCE_ARC_LABEL_RADIUS: { ...underArc, textField: ['get', 'radius'] },
    AIM_LINE_DEGREE_ARC_LABEL_NUMBER: { ...label, textField: ['get', 'text'], textOffset: [0, -2.5] },
    // The letter makes a good tick.
    AIM_LINE_DEGREE_ARC_LABEL_MARKER: { ...label, textField: 'l', textOffset: [0, -1.3] },
    COURSE_INDICATOR: {
      iconImage: 'waypoint_direction',
      iconIgnorePlacement: true,
      iconAllowOverlap: true,
      iconAnchor: 'bottom',
      iconSize: 0.6,
      iconRotationAlignment: 'map',
      iconRotate: ['get', 'degree'],
    },
  } satisfies Record<string, MapLayerStyle>;
});
