import type { Map as GlMap } from 'maplibre-gl';
import type { FoundFeature, MapCommands } from '../mapRenderer';
import { cameraFor } from './fitting';
import type { Inset } from './inset';

const toFound = ({ geometry, properties }: FoundFeature): FoundFeature => ({
  type: 'Feature',
  geometry,
  properties,
});

/** The renderer takes a pitch that is there without a value for one that is no number, and draws no more. */
const withValues = <Stop extends object>(stop: Stop): Partial<Stop> =>
  Object.fromEntries(Object.entries(stop).filter(([, value]) => value !== undefined)) as Partial<Stop>;

/** Without a map, as before it is there and after it has gone, nothing happens and nothing is found. */
export const createCommands = (shown: { current: GlMap | null }, inset: Inset): MapCommands => {
  const query = (
    area: (map: GlMap) => Parameters<GlMap['queryRenderedFeatures']>[0],
    ids: readonly string[],
  ): FoundFeature[] => {
    const map = shown.current;
    // Asking for a layer that isn't there is an error to the renderer.
    const layers = ids.filter((id) => map?.getLayer(id));
    return map && layers.length > 0 ? map.queryRenderedFeatures(area(map), { layers }).map(toFound) : [];
  };
  return {
    setCamera: ({ heading, ...stop }) =>
      shown.current?.easeTo({ ...withValues({ ...stop, bearing: heading }), padding: inset.take() }),
    fitBounds: (corners, padding, duration) => {
      const map = shown.current;
      if (map) {
        const { clientWidth: width, clientHeight: height } = map.getContainer();
        const covered = inset.take();
        const bearing = map.getBearing();
        const camera = cameraFor(corners, { width, height, inset: covered, bearing }, padding);
        map.easeTo({ ...camera, padding: covered, duration });
      }
    },
    featuresInRect: async ([top, right, bottom, left], ids) =>
      query(
        () => [
          [left, bottom],
          [right, top],
        ],
        ids,
      ),
    featuresAt: async (position, ids) => query((map) => map.project(position), ids),
  };
};
