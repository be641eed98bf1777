import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';

/** The first of the pressed features that has a type. */
export const findFeature = (type: string, mapData?: { features: FoundFeature[] }) =>
  mapData?.features.find(({ properties }) => properties?.type === type);
