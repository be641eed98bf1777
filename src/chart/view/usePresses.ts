import { type RefObject, useCallback } from 'react';
import { ORVANE_INFO_FEATURES } from '@/core/config';
import { isUnsteadyPress } from '@/design/touch/unsteadyPress';
import type { Position } from '@/measures/geodesy';
import type { Edges, FoundFeature, MapCommands, MapPressEvent } from '@/platform/mapRenderer/mapRenderer';
import {
  ANCHORING_ALERT_FEATURES,
  AUTO_ROUTE_FEATURES,
  AUTO_ROUTE_WAYPOINTS_FEATURES,
  EDITABLE_ROUTE_FEATURES,
  ORVANE_QUERY_FEATURES,
} from '../mapConstants';
import { INSPECTOR_HIT_SLOP_VALUE } from '../selection/mapFeatures';

export interface MapPress {
  event: MapPressEvent;
  /** Our own features under the finger. */
  features: FoundFeature[];
}
/** What the chart shows there. */
export type OnMetadata = (found: FoundFeature[], coordinates: Position) => void;

const OWN_LAYERS = [
  ...Object.values(ORVANE_QUERY_FEATURES),
  ...Object.values(EDITABLE_ROUTE_FEATURES),
  ...Object.values(AUTO_ROUTE_FEATURES),
  ...Object.values(AUTO_ROUTE_WAYPOINTS_FEATURES),
  ...Object.values(ANCHORING_ALERT_FEATURES),
];
/** Milliseconds for which the map waits whether a second press makes the first one the beginning of a zoom. */
const ZOOM_WAIT = 250;
export const CHART_LAYERS = Object.values(ORVANE_INFO_FEATURES);

const aroundFinger = ({ properties: { screenPointX: x, screenPointY: y } }: MapPressEvent): Edges => {
  const slop = INSPECTOR_HIT_SLOP_VALUE;
  return [y + slop, x + slop, y - slop, x - slop];
};

/** Turns a press into what lies under it. */
export const usePresses = (
  map: RefObject<MapCommands | null>,
  onPress?: (press: MapPress) => void,
  onMetadata?: OnMetadata,
) =>
  useCallback(
    async (event: MapPressEvent) => {
      const commands = map.current;
      const { screenPointX: x, screenPointY: y } = event.properties;
      if (!onPress || !commands || isUnsteadyPress(x, y, map, ZOOM_WAIT, event.timeStamp)) {
        return;
      }
      const rectangle = aroundFinger(event);
      onPress({ event, features: await commands.featuresInRect(rectangle, OWN_LAYERS).catch(() => []) });
      if (onMetadata) {
        // The chart may wait until the press has had its effect on the screen.
        setTimeout(() => {
          commands.featuresInRect(rectangle, CHART_LAYERS).then(
            (found) => onMetadata(found, event.geometry.coordinates),
            () => {},
          );
        }, 0);
      }
    },
    [map, onPress, onMetadata],
  );
