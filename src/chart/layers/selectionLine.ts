import { getColor } from '../mapColors';
import type { MapLayerStyle } from '../view/parts';

/** A broad line under what is selected. `width` is that of the closest view, in points. */
export const selectionLine = (color: string, width = 11): MapLayerStyle => ({
  lineColor: getColor('ROUTE_OUTLINE', color),
  lineJoin: 'round',
  lineWidth: ['interpolate', ['linear'], ['zoom'], 9, 4, 17, width],
});
