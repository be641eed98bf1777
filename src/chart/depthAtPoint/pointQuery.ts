import { API } from '@/core/config';
import { HTTP_METHODS, networkRequest } from '@/core/rest';
import type { Position } from '@/measures/geodesy';
import { extractDepthFrom, type PointMetadata } from './pointMetadata';

/** For tests that want the sea to have no depth. */
export const nauticalMetadataMock: PointMetadata = {
  features: [
    { type: 'Feature', id: '1', properties: { drval1: 0 }, geometry: { type: 'Point', coordinates: [0, 0] } },
  ],
  coordinates: [0, 0],
};

/** Asks the chart service what lies at a position. */
export const callGetNauticalMapFeatureForPoint = async (
  [lon, lat]: Position,
  mock: boolean,
): Promise<Pick<PointMetadata, 'features'>> =>
  mock ? nauticalMetadataMock : networkRequest(API.TILESERVER_POINT, HTTP_METHODS.GET, {}, { lat, lon });

/** In metres; 0 on land, and when nobody answers. */
export const getMapDepth = async (position: Position, mock = false): Promise<number> => {
  try {
    return extractDepthFrom(await callGetNauticalMapFeatureForPoint(position, mock));
  } catch {
    return 0;
  }
};
