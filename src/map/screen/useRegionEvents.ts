import { useEffect, useMemo } from 'react';
import { onMapRegionDidChange, onMapRegionWillChange } from '@/chart/camera/cameraActions';
import { setShownView } from '@/chart/camera/mapState';
import { mapEvents } from '@/chart/mapEvents';
import { getIsMeasureDistanceActive } from '@/content/routes/measureDistance/measureDistanceMode';
import { updateLast } from '@/content/routes/measureDistance/measureDistanceState';
import { logAttribution } from '@/core/deviceState/attribution';
import { store } from '@/core/store/holder';
import { throttled } from '@/measures/time';
import type { MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';

/** Milliseconds between two reports of a moving map: to controls, and to the store while a distance is measured. */
const REPORT_INTERVAL = 100;
const MEASURE_INTERVAL = 600;

const measureTo = ({ geometry }: MapRegionEvent) => {
  const { dispatch, getState } = store();
  if (getIsMeasureDistanceActive(getState())) {
    dispatch(updateLast(geometry.coordinates));
  }
};

/** Movements of the main map. While it moves, nothing goes through the store but a measured distance. */
export const useRegionEvents = () => {
  const { handlers, cancel } = useMemo(() => {
    const report = throttled(
      (region: MapRegionEvent) => mapEvents.emit('onRegionIsChanging', region),
      REPORT_INTERVAL,
    );
    const measure = throttled(measureTo, MEASURE_INTERVAL);
    return {
      handlers: {
        onRegionWillChange: (region: MapRegionEvent) => {
          store().dispatch(onMapRegionWillChange(region));
        },
        onRegionIsChanging: (region: MapRegionEvent) => {
          report.call(region);
          measure.call(region);
        },
        onRegionDidChange: (region: MapRegionEvent) => {
          // What still waits is from the way here.
          measure.cancel();
          measureTo(region);
          const { dispatch } = store();
          dispatch(onMapRegionDidChange(region));
          const { zoomLevel: zoom, heading: bearing, visibleBounds: bounds } = region.properties;
          const { coordinates: center } = region.geometry;
          dispatch(setShownView({ center, zoom, bearing, bounds }));
        },
      },
      cancel: () => {
        report.cancel();
        measure.cancel();
      },
    };
  }, []);
  useEffect(() => cancel, [cancel]);
  return handlers;
};

/** Of either map. */
export const noteAttribution = (source: unknown) => {
  if (typeof source === 'string') {
    store().dispatch(logAttribution(source));
  }
};
