import { type RefObject, useMemo, useRef } from 'react';
import type { PanResponderGestureState, View } from 'react-native';
import { measurePlace } from '@/design/touch/measurePlace';
import type { Coordinates } from '@/measures/geodesy';
import type { MapCommands, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { type Corners, handleMapDrag } from './dragPreview';

/** Tells where on the chart a finger is. */
export const useTouchedPosition = (area: RefObject<View | null>, commands: RefObject<MapCommands | null>) => {
  const frame = useRef({ x: 0, y: 0, width: 1, height: 1 });
  const corners = useRef<Corners>(undefined);
  return useMemo(
    () => ({
      seeRegion: ({ properties }: MapRegionEvent) => {
        corners.current = properties.visibleBounds;
      },
      /** Touches come in points of the window, and the map begins somewhere in it. */
      measure() {
        if (area.current) {
          measurePlace(area.current, (place) => {
            frame.current = place;
          });
        }
      },
      /** Nothing while no map can tell. */
      positionOf: async ({ moveX, moveY }: PanResponderGestureState): Promise<Coordinates | undefined> => {
        const { x, y } = frame.current;
        const point: [number, number] = [moveX - x, moveY - y];
        const asked = await commands.current?.positionAt(point).catch(() => undefined);
        return asked ?? (corners.current && handleMapDrag(corners.current, frame.current, point));
      },
    }),
    [area, commands],
  );
};
