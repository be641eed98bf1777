import type { Map as GlMap, MapLibreEvent } from 'maplibre-gl';
import type { MapRegionEvent } from '../mapRenderer';

const regionOf = (map: GlMap, isUserInteraction: boolean): MapRegionEvent => {
  const { lng, lat } = map.getCenter();
  const bounds = map.getBounds();
  return {
    type: 'Feature',
    geometry: { type: 'Point', coordinates: [lng, lat] },
    properties: {
      zoomLevel: map.getZoom(),
      // The renderer counts from -180.
      heading: (map.getBearing() + 360) % 360,
      pitch: map.getPitch(),
      visibleBounds: [
        [bounds.getWest(), bounds.getSouth()],
        [bounds.getEast(), bounds.getNorth()],
      ],
      isUserInteraction,
    },
  };
};

interface Handlers {
  onRegionWillChange(event: MapRegionEvent): void;
  onRegionIsChanging(event: MapRegionEvent): void;
  onRegionDidChange(event: MapRegionEvent): void;
}

/** A movement stays the user's own to its end, also while it runs out. */
export const listenToRegions = (map: GlMap, handlers: Handlers) => {
  let isByUser = false;
  map.on('movestart', (event: MapLibreEvent) => {
    // The renderer forgets to say that a wheel is behind it.
    isByUser = Boolean(event.originalEvent) || map.scrollZoom.isActive();
    handlers.onRegionWillChange(regionOf(map, isByUser));
  });
  map.on('move', () => handlers.onRegionIsChanging(regionOf(map, isByUser)));
  map.on('moveend', () => handlers.onRegionDidChange(regionOf(map, isByUser)));
};
