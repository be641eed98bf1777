import type { Feature, FeatureCollection, LineString, Point } from 'geojson';
import { collectionOf, lineFeature, pointFeature } from '@/chart/layers/features';
import { EDITABLE_ROUTE_FEATURES } from '@/chart/mapConstants';
import { getIsSelectedItemNewPlace, type SelectedItem } from '@/chart/selection/selectedItem';
import { localGuid } from '@/core/ids';
import type { Item } from '@/core/items/item';
import { adjustCoordinates, type Coordinates } from '@/measures/geodesy';
import { ROUTE_TYPES, type Route } from '../route';
import type { DrawnLine } from './editRouteState';

// A route that is drawn as a plain line: a point, a segment, a point, and so on. Every change gives a new collection.

const { LINESTRING, POINT } = EDITABLE_ROUTE_FEATURES;

type Part = Feature<Point> | Feature<LineString>;
export interface EditableLine extends FeatureCollection {
  features: Part[];
}

/** What a press or a change has led to. */
interface EditResult {
  /** The point that the finger holds now. */
  capturedFeatureId?: string;
  newGeoJson: EditableLine;
  isNew?: boolean;
  /** At the end of the route, or into a segment. */
  changeType?: 'add' | 'split';
}

const isPoint = (part: Part | undefined): part is Feature<Point> => part?.properties?.type === POINT;
const idOf = (part: { properties: Record<string, unknown> | null } | undefined) => part?.properties?.id;

export const addPoint = (position: Coordinates, id = localGuid()): Feature<Point> =>
  pointFeature(position, { type: POINT, id, dragPanDisable: true });
export const addLinestring = (from: Coordinates, to: Coordinates): Feature<LineString> =>
  lineFeature([from, to], { type: LINESTRING, id: localGuid(), dragPanDisable: true });

const collection = (features: Part[]): EditableLine => ({ type: 'FeatureCollection', features });

/** Numbers the points along the route from 1. */
export const withPointNumber = ({ features }: EditableLine): EditableLine =>
  collection(
    features.map((part, index): Part => {
      const properties = { ...part.properties, pointNumber: index / 2 + 1 };
      return part.geometry.type === 'Point'
        ? { ...part, geometry: part.geometry, properties }
        : { ...part, geometry: part.geometry, properties };
    }),
  );

export const getEmptyFeatureCollection = (): EditableLine => collection([]);

export const constructEditableGeoJson = (
  positions: readonly Coordinates[],
  ids: readonly (string | undefined)[] = [],
): EditableLine =>
  withPointNumber(
    collection(
      positions.flatMap((position, index): Part[] => {
        const before = positions[index - 1];
        const point = addPoint(position, ids[index]);
        return before ? [addLinestring(before, position), point] : [point];
      }),
    ),
  );

const toLine = (positions: Coordinates[], ids: string[]): DrawnLine => ({
  type: 'Feature',
  geometry: { type: 'LineString', coordinates: positions },
  properties: { ids },
});

/** The route as it is stored; there is none before it has two points. */
export const lineOf = ({ features }: EditableLine): DrawnLine | undefined => {
  const points = features.filter(isPoint);
  return points.length > 1
    ? toLine(
        points.map(({ geometry }) => geometry.coordinates),
        points.flatMap((point) => {
          const id = idOf(point);
          return typeof id === 'string' ? id : [];
        }),
      )
    : undefined;
};

export const destructEditableGeoJson = (edited: EditableLine): FeatureCollection => {
  const line = lineOf(edited);
  return collectionOf(line ? [lineFeature(line.geometry.coordinates, line.properties ?? {})] : []);
};

/** Routes over the user's places name these. The points of newer routes are records in no order: their legs have it. */
const pointIds = (item: SelectedItem): string[] => {
  const route: Item & Pick<Route, 'legs' | 'route_places'> = item;
  const { legs: [first, ...others] = [], route_places = [] } = route;
  const ids = first
    ? [first.pointStartId, ...[first, ...others].map(({ pointEndId }) => pointEndId)]
    : route_places.flatMap((place) => (typeof place === 'string' ? place : []));
  return new Set(ids).size === ids.length ? ids : [];
};

const OWN_ROUTES: readonly unknown[] = [ROUTE_TYPES.ROUTE, ROUTE_TYPES.SAVED_ROUTE];

/** What the editor begins with: a line that is being drawn, a place where a route shall begin, or a saved route. */
export const constructInitialSelection = (
  line: DrawnLine | undefined,
  item: SelectedItem | null | undefined,
): { geoJson: EditableLine; destructedGeojson: DrawnLine | null } => {
  if (line) {
    return {
      geoJson: constructEditableGeoJson(line.geometry.coordinates, line.properties?.ids),
      destructedGeojson: line,
    };
  }
  const geometry = item?.geometry;
  if (getIsSelectedItemNewPlace(item) && geometry?.type === 'Point') {
    return { geoJson: constructEditableGeoJson([geometry.coordinates]), destructedGeojson: null };
  }
  if (!item || geometry?.type !== 'LineString' || !OWN_ROUTES.includes(item.item_type)) {
    return { geoJson: getEmptyFeatureCollection(), destructedGeojson: null };
  }
  const ids = pointIds(item);
  return {
    geoJson: constructEditableGeoJson(geometry.coordinates, ids),
    destructedGeojson: toLine([...geometry.coordinates], ids),
  };
};

export const getFeatureById = (id: string, { features }: EditableLine) =>
  features.find((part) => idOf(part) === id);

export const getPointFeatureByCoordinates = (position: Coordinates, { features }: EditableLine) =>
  features
    .filter(isPoint)
    .find(
      ({ geometry: { coordinates } }) => coordinates[0] === position[0] && coordinates[1] === position[1],
    );

const positionAt = ({ features }: EditableLine, index: number): Coordinates | undefined => {
  const part = features[index];
  return isPoint(part) ? part.geometry.coordinates : undefined;
};

/** Puts a point, with its segments, in the place of what lies between its neighbours. */
const withPointBetween = (
  edited: EditableLine,
  before: number,
  point: { position: Coordinates; id: string } | undefined,
  after: number,
): EditableLine => {
  const [from, to] = [positionAt(edited, before), positionAt(edited, after)];
  const parts: Part[] = [];
  if (point) {
    // On its neighbours' side of the date line: no segment goes around the world.
    const [, here = point.position] = adjustCoordinates([from ?? to ?? point.position, point.position]);
    parts.push(
      ...(from ? [addLinestring(from, here)] : []),
      addPoint(here, point.id),
      ...(to ? [addLinestring(here, to)] : []),
    );
  } else if (from && to) {
    parts.push(addLinestring(from, to));
  }
  return withPointNumber(
    collection([
      ...edited.features.slice(0, from ? before + 1 : 0),
      ...parts,
      ...(to ? edited.features.slice(after) : []),
    ]),
  );
};

/** Adds a point at the end, or into the segment at an index. */
export const addFeature = (
  position: Coordinates,
  edited: EditableLine,
  index = edited.features.length,
): EditResult => {
  const id = localGuid();
  const splits = index < edited.features.length;
  return {
    capturedFeatureId: id,
    newGeoJson: withPointBetween(edited, index - 1, { position, id }, index + 1),
    isNew: true,
    changeType: splits ? 'split' : 'add',
  };
};

const indexOf = (id: string, { features }: EditableLine) => features.findIndex((part) => idOf(part) === id);

export const moveFeature = (position: Coordinates, id: string, edited: EditableLine): EditResult => {
  const index = indexOf(id, edited);
  return {
    capturedFeatureId: id,
    newGeoJson: index < 0 ? edited : withPointBetween(edited, index - 2, { position, id }, index + 2),
  };
};

/** Takes a point away, and joins its neighbours. */
export const deleteFeature = (id: string, edited: EditableLine): EditableLine => {
  const index = indexOf(id, edited);
  return index < 0 ? edited : withPointBetween(edited, index - 2, undefined, index + 2);
};
export { deleteFeature as handleMapDelete };

interface Hit {
  properties: Record<string, unknown> | null;
}
const hitOf = (type: string, hits: readonly Hit[]) =>
  hits.find(({ properties }) => properties?.type === type);

/** The map still shows a segment that has gone. */
export const isMapPressUnable = (hits: readonly Hit[], { features }: EditableLine) => {
  const id = idOf(hitOf(LINESTRING, hits));
  return id !== undefined && !features.some((part) => idOf(part) === id);
};

/** Takes hold of the pressed point, or adds one: into the pressed segment, else at the end. */
export const handleMapPress = (
  position: Coordinates,
  hits: readonly Hit[],
  edited: EditableLine,
): EditResult => {
  const point = idOf(hitOf(POINT, hits));
  if (typeof point === 'string') {
    return { capturedFeatureId: point, newGeoJson: edited, isNew: false };
  }
  const segment = hitOf(LINESTRING, hits);
  if (!segment) {
    return addFeature(position, edited);
  }
  if (isMapPressUnable(hits, edited)) {
    return { newGeoJson: edited, isNew: false };
  }
  return addFeature(
    position,
    edited,
    edited.features.findIndex((part) => idOf(part) === idOf(segment)),
  );
};
