import { RuROFlag } from '@/core/items/itemVisibility';
import type { Coordinates } from '@/measures/geodesy';
import { isRecord } from '@/platform/isRecord';
import { elementsNamed, readXml, type XmlElement } from '@/platform/xml/xml';
import type { Place } from '../../places/place';
import { PLACE_CATEGORY_FALLBACK } from '../../places/placeDefaults';
import { typeAndValidatePlace } from '../../places/placesCloud';
import { getRouteCriticalData, type Route } from '../../routes/route';
import { transfromRouteCoordinatesToLegs } from '../../routes/routePoints';

/** The elements of a GPX file that features are made of. */
export const DATA_TYPES = { TRACK: 'trk', PLACE: 'wpt', ROUTE: 'rte' } as const;
export type DataType = (typeof DATA_TYPES)[keyof typeof DATA_TYPES];

/** Positions have the elevation in metres where it is known. */
type GpxGeometry =
  | { type: 'Point'; coordinates: Coordinates }
  | { type: 'LineString'; coordinates: Coordinates[] }
  | { type: 'MultiLineString'; coordinates: Coordinates[][] };

export interface GpxFeature<Geometry = GpxGeometry> {
  geometry: Geometry;
  properties: {
    origin: DataType;
    name?: string;
    description?: string;
    created_at?: string;
    sym?: string;
    categoryId?: string;
  };
}
export type PlaceFeature = GpxFeature<Extract<GpxGeometry, { type: 'Point' }>>;
export type RouteFeature = GpxFeature<Extract<GpxGeometry, { type: 'LineString' }>>;

/** An empty text is no zero. Some programs write the decimal comma of their user's language. */
const toNumber = (text = '') => (text.trim() ? Number(text.replace(',', '.')) : Number.NaN);

/** Some programs count on beyond 180 degrees. */
const aroundTheWorld = (longitude: number) =>
  Math.abs(longitude) > 180 && Math.abs(longitude) <= 360
    ? longitude - Math.sign(longitude) * 360
    : longitude;

/** The text of the first element of that name at any depth: a route without a name has that of its first named point. */
const textIn = (name: string, element: XmlElement) => elementsNamed(name, element)[0]?.text.trim();

/** Our own files have the id in the comment. Others have the notes in one of the two, or in both. */
const notesOf = ({ children }: XmlElement) => {
  const textOf = (name: string) => children.find((child) => child.name === name)?.text.trim() ?? '';
  const [description, comment] = [textOf('desc'), textOf('cmt').replace(/^id:[\w-]*$/, '')];
  return [...new Set([description, comment])].filter(Boolean).join('\n') || undefined;
};

/** When it was made: a route has the time of its first point. What is yet to come is the time of a plan. */
const timeOf = (element: XmlElement) => {
  const time = Date.parse(textIn('time', element) ?? '');
  return time <= Date.now() ? new Date(time).toISOString() : undefined;
};

const propertiesOf = <Origin extends DataType>(origin: Origin, element: XmlElement) => ({
  origin,
  name: textIn('name', element),
  description: notesOf(element),
  created_at: timeOf(element),
});

/** Nothing for a point that lies nowhere on earth. */
const positionOf = (point: XmlElement): Coordinates[] => {
  const longitude = aroundTheWorld(toNumber(point.attributes.lon));
  const latitude = toNumber(point.attributes.lat);
  if (!(Math.abs(longitude) <= 180 && Math.abs(latitude) <= 90)) {
    return [];
  }
  const elevation = toNumber(textIn('ele', point));
  return [Number.isFinite(elevation) ? [longitude, latitude, elevation] : [longitude, latitude]];
};

interface GpxContent {
  places: PlaceFeature[];
  routes: RouteFeature[];
  /** The names of the routes that lack a point, because it lies nowhere on earth. */
  incomplete: (string | undefined)[];
}

/** Of the element itself. Routes within routes would each have the points of all others: millions, in a small file. */
const childrenNamed = (name: string, { children }: XmlElement) =>
  children.filter((child) => child.name === name);

/** The waypoints and routes of a GPX file. Of any other document there are none. */
export const readGpx = (text: string): GpxContent => {
  const file = readXml(text);
  const routes = childrenNamed(DATA_TYPES.ROUTE, file);
  return {
    incomplete: routes
      .filter((route) => childrenNamed('rtept', route).some((point) => positionOf(point).length === 0))
      .map((route) => textIn('name', route)),
    places: childrenNamed(DATA_TYPES.PLACE, file).flatMap((waypoint) =>
      positionOf(waypoint).map((coordinates) => ({
        geometry: { type: 'Point', coordinates },
        properties: { ...propertiesOf(DATA_TYPES.PLACE, waypoint), sym: textIn('sym', waypoint) },
      })),
    ),
    routes: routes.flatMap((route) => {
      const coordinates = childrenNamed('rtept', route).flatMap(positionOf);
      const properties = propertiesOf(DATA_TYPES.ROUTE, route);
      return coordinates.length < 2 ? [] : [{ geometry: { type: 'LineString', coordinates }, properties }];
    }),
  };
};

/** Our own files keep category and colour there, others the name of a symbol. */
const symbolOf = (sym = ''): Pick<Place, 'category_id' | 'color_id'> => {
  try {
    const symbol: unknown = JSON.parse(sym);
    const { category_id, color_id } = isRecord(symbol) ? symbol : {};
    return {
      category_id: typeof category_id === 'string' ? category_id : undefined,
      color_id: typeof color_id === 'number' ? color_id : undefined,
    };
  } catch {
    return {};
  }
};

export const convertFeatureToPlace = ({ geometry, properties }: PlaceFeature): Place => {
  const { category_id = PLACE_CATEGORY_FALLBACK, color_id = 0 } = symbolOf(properties.sym);
  const place: Place = {
    title: properties.name,
    geometry,
    category_id,
    color_id,
    depth: 0,
    zoomlevel: 12,
    flags: RuROFlag.IconAndNameWTR,
    alarm_radius: 0,
    description: properties.description ?? null,
    created_at: properties.created_at,
    deleted: false,
  };
  return typeAndValidatePlace(place, false);
};

export const convertFeatureToRouteV4 = ({ geometry, properties }: RouteFeature): Route => {
  const { routePlaces, legs } = transfromRouteCoordinatesToLegs(geometry.coordinates);
  return getRouteCriticalData({
    name: properties.name,
    description: properties.description,
    created_at: properties.created_at,
    geometry,
    route_places: Object.values(routePlaces),
    legs,
    deleted: false,
  });
};
