import { isRecord, type JsonRecord } from '../http/record';

export type Kind =
  | 'places'
  | 'routes'
  | 'tracks'
  | 'connected_devices'
  | 'bookmarks'
  | 'shares'
  | 'invitations'
  | 'public_places';

const isPoint = (place: unknown): place is { geometry: { coordinates: unknown } } =>
  isRecord(place) && isRecord(place.geometry) && Array.isArray(place.geometry.coordinates);

const records = (value: unknown): JsonRecord[] => (Array.isArray(value) ? value.filter(isRecord) : []);

/** The points in the order in which the boat passes them. */
const pointsInOrder = (route: JsonRecord): unknown[] => {
  const legs = records(route.legs);
  if (!legs.length) {
    return records(route.places);
  }
  const places = new Map(records(route.route_places).map((place) => [place._id, place]));
  return [legs[0]?.pointStartId, ...legs.map((leg) => leg.pointEndId)].map((id) => places.get(id));
};

/** Most saves of a route leave its line out: it follows from the points. */
const withLine = (route: JsonRecord, known: JsonRecord): JsonRecord => {
  if (route.geometry) {
    return route;
  }
  const points = pointsInOrder(route);
  const isWhole = points.length > 1 && points.every(isPoint);
  const coordinates = points.filter(isPoint).map((point) => point.geometry.coordinates);
  return { ...route, geometry: isWhole ? { type: 'LineString', coordinates } : known.geometry };
};

/** What the cloud makes of a sent record before it keeps it. */
export const prepared = (kind: Kind, sent: JsonRecord, known: JsonRecord): JsonRecord => {
  if (kind === 'routes') {
    const { index: _answeredWithBulkCreations, ...route } = sent;
    return withLine(route, known);
  }
  if (kind === 'tracks') {
    // The attached places come with every answer, as they are then.
    const { places: _fromAnAnswer, ...track } = sent;
    return track;
  }
  return sent;
};
