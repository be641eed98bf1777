import type { Feature, FeatureCollection } from 'geojson';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import type { SelectedGeometry } from '@/chart/selection/selectedItem';
import { adjustCoordinates, type Position } from '@/measures/geodesy';

// None of these types can be selected: a press on the mark of a selection selects nothing new.

const lineMark = (coordinates: readonly Position[]) =>
  lineFeature(adjustCoordinates(coordinates), { type: 'lineSelection' });

export const geometryFeature = (geometry: SelectedGeometry): Feature =>
  geometry.type === 'Point'
    ? pointFeature(geometry.coordinates, { type: 'pointSelection' })
    : lineMark(geometry.coordinates);

/** A point with a type of its own, and the way from there to the boat. */
export const pointWithWay = (point: Position, type: string, boat: Position | null): FeatureCollection => {
  const way = boat ? [lineMark([point, boat])] : [];
  return collectionOf([...way, pointFeature(point, { type })]);
};
