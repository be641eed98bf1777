import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { getCamera, type ShownCamera } from '@/chart/camera/camera';
import type { RegionEvent } from '@/chart/camera/regionEvents';
import { mapEvents } from '@/chart/mapEvents';

/** So little changes no ruler by a point: a chart that is only drawn about leaves it alone. */
const hasSameScale = (a: RegionEvent | undefined, b: RegionEvent) =>
  a !== undefined &&
  Math.abs(a.properties.zoomLevel - b.properties.zoomLevel) < 0.01 &&
  Math.abs(a.geometry.coordinates[1] - b.geometry.coordinates[1]) < 0.1;

/** What the map shows while it moves and after; the camera alone knows neither a pinch nor what was fitted in. */
export const useShownCamera = (): ShownCamera => {
  const camera = useSelector(getCamera);
  const [shown, setShown] = useState<ShownCamera>();
  const last = useRef<RegionEvent>(undefined);
  useEffect(() => {
    const subscription = mapEvents.addListener('onMainRegionIsChanging', (region) => {
      if (!hasSameScale(last.current, region)) {
        last.current = region;
        setShown({ center: region.geometry.coordinates, zoom: region.properties.zoomLevel });
      }
    });
    return () => {
      subscription.remove();
    };
  }, []);
  return shown ?? camera;
};
