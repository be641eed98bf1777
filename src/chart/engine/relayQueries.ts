import { localDstOffsetInMinutes } from '@/measures/time';

/** Two opposite corners as [longitude, latitude], whichever comes first. */
export type Corners = readonly [first: readonly number[], second: readonly number[]];

const sorted = ([[lng1 = 0, lat1 = 0], [lng2 = 0, lat2 = 0]]: Corners) => ({
  minLng: Math.min(lng1, lng2),
  minLat: Math.min(lat1, lat2),
  maxLng: Math.max(lng1, lng2),
  maxLat: Math.max(lat1, lat2),
});

/** Latitudes come first. */
export const getQueryParamsFromBounds = (bounds: Corners): string => {
  const { minLng, minLat, maxLng, maxLat } = sorted(bounds);
  return `bbox=${minLat},${minLng},${maxLat},${maxLng}`;
};

export const boundsToWKT = (bounds: Corners): string => {
  const { minLng, minLat, maxLng, maxLat } = sorted(bounds);
  const points = [
    [minLng, minLat],
    [minLng, maxLat],
    [maxLng, maxLat],
    [maxLng, minLat],
    [minLng, minLat],
  ];
  return `POLYGON((${points.map((point) => point.join(' ')).join(', ')}))`;
};

/** The local day of a time in milliseconds, or today; with the daylight saving of this moment. */
export const getDateQueryParams = (time?: number): string => {
  const date = new Date(time || Date.now());
  return [
    `year=${date.getFullYear()}`,
    `month=${date.getMonth() + 1}`,
    `day=${date.getDate()}`,
    `dstoffset=${localDstOffsetInMinutes()}`,
  ].join('&');
};
