import type { AnimationOptions, Map as GlMap, JumpToOptions } from 'maplibre-gl';
import type { FoundFeature, MapCommands } from '../mapRenderer';
import { cameraFor } from './fitting';
import type { Hand } from './hand';
import type { Inset } from './inset';

const toFound = ({ geometry, properties }: FoundFeature): FoundFeature => ({
  type: 'Feature',
  geometry,
  properties,
});

/** The renderer takes a pitch that is there without a value for one that is no number, and draws no more. */
const withValues = <Stop extends object>(stop: Stop): Partial<Stop> =>
  Object.fromEntries(Object.entries(stop).filter(([, value]) => value !== undefined)) as Partial<Stop>;

/**
 * The renderer brings the place to the point that was the middle at the start. Should the map take another size on
 * the way, as when a second one appears beside it, that is the middle no more.
 */
const travel = (map: GlMap, stop: JumpToOptions & AnimationOptions) => {
  map.easeTo(stop);
  const arrive = () => map.jumpTo(stop);
  map.on('resize', arrive);
  map.once('moveend', () => map.off('resize', arrive));
};

/** Without a map, as before it is there and after it has gone, nothing happens and nothing is found. */
export const createCommands = (shown: { current: GlMap | null }, inset: Inset, hand: Hand): MapCommands => {
  const query = (
    area: (map: GlMap) => Parameters<GlMap['queryRenderedFeatures']>[0],
    ids: readonly string[],
  ): FoundFeature[] => {
    const map = shown.current;
    // Asking for a layer that isn't there is an error to the renderer, and so is asking before there is a chart.
    const layers = ids.filter((id) => map?.style && map.getLayer(id));
    return map && layers.length > 0 ? map.queryRenderedFeatures(area(map), { layers }).map(toFound) : [];
  };
  const send = (stopFor: (map: GlMap) => JumpToOptions & AnimationOptions) =>
    hand.await(() => {
      const map = shown.current;
      if (map) travel(map, stopFor(map));
    });
  return {
    setCamera: ({ heading, ...stop }) =>
      send(() => ({ ...withValues({ ...stop, bearing: heading }), padding: inset.take() })),
    fitBounds: (corners, padding, duration) =>
      send((map) => {
        const { clientWidth: width, clientHeight: height } = map.getContainer();
        const covered = inset.take();
        const bearing = map.getBearing();
        const camera = cameraFor(corners, { width, height, inset: covered, bearing }, padding);
        return { ...camera, padding: covered, duration };
      }),
    featuresInRect: async ([top, right, bottom, left], ids) =>
      query(
        () => [
          [left, bottom],
          [right, top],
        ],
        ids,
      ),
    featuresAt: async (position, ids) => query((map) => map.project(position), ids),
    positionAt: async (point) => shown.current?.unproject(point).toArray(),
    pointAt: async (position) => {
      const point = shown.current?.project(position);
      return point && [point.x, point.y];
    },
  };
};
