import type { Position } from '@/measures/geodesy';

/** A feature of the chart. `drval1` is the least depth of an area, in metres; negative where it falls dry. */
export interface ChartFeature {
  type?: string;
  id?: string | number;
  properties?: { drval1?: number; [name: string]: unknown } | null;
  geometry?: unknown;
}

/** What the chart has at a position. */
export interface PointMetadata {
  features: ChartFeature[];
  coordinates: Position;
}
/** By the key of the position. */
export type MetadataMap = Record<string, PointMetadata>;

/** Parts of a degree: about a metre. */
export const MAP_METADATA_LOCATION_ACCURACY = 100_000;

export const keyOf = (position: Position) =>
  position.map((degrees) => Math.round(degrees * MAP_METADATA_LOCATION_ACCURACY)).join(',');

export const extractDepthFrom = ({ features }: Partial<PointMetadata>): number =>
  features?.map(({ properties }) => properties?.drval1).find(Boolean) ?? 0;

export const extractMetadataByCoords = (
  metadata: MetadataMap | undefined,
  position: Position,
): PointMetadata | undefined => metadata?.[keyOf(position)];

export const extractDepthByCoords = (metadata: MetadataMap | undefined, position: Position) => {
  const found = extractMetadataByCoords(metadata, position);
  return found && extractDepthFrom(found);
};
