import type { Polygon } from 'geojson';
import type { CameraBounds } from '@/chart/camera/mapState';
import { getIsValidBounds } from '@/chart/camera/regionEvents';

/** Whether a rectangle of the earth touches one of some areas that run along the parallels. */
export const isOverlappingPolygons = (bounds: CameraBounds | null, polygons: Polygon[] = []): boolean => {
  if (!getIsValidBounds(bounds)) {
    return false;
  }
  const latitudes = bounds.map(([, latitude]) => latitude);
  return polygons.some(({ coordinates: [ring = []] }) => {
    const edges = ring.map(([, latitude = 0]) => latitude);
    return Math.max(...latitudes) > Math.min(...edges) && Math.min(...latitudes) < Math.max(...edges);
  });
};
