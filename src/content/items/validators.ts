import { EDIT_BOAT_VESSEL_TYPE, MAX_STAR_COUNT } from '@/core/config';
import {
  type Geometry,
  isNumeric,
  validateGeometry,
  validateLocation,
  validateText,
} from '@/measures/validators/values';
import { PLACE_CATEGORIES } from '../places/categories';

// Records as they stand before they are saved or sent: any field may be missing or of another type.

const categories: ReadonlySet<unknown> = new Set(PLACE_CATEGORIES);

export const validateCategory = (id: unknown): boolean => categories.has(id);

interface PlaceFields {
  title?: unknown;
  category_id?: unknown;
  geometry?: Geometry | null;
  zoomlevel?: unknown;
  images?: unknown;
}

export const validatePlace = (place: PlaceFields | null | undefined): boolean =>
  validateText(place?.title) &&
  validateCategory(place?.category_id) &&
  validateGeometry(place?.geometry) &&
  isNumeric(place?.zoomlevel) &&
  Array.isArray(place?.images);

interface TrackFields {
  name?: unknown;
  from?: unknown;
  to?: unknown;
  geometry?: Geometry | null;
}

export const validateTrack = (track: TrackFields | null | undefined): boolean =>
  [track?.name, track?.from, track?.to].every(validateText) && validateGeometry(track?.geometry);

export const validateEditRoute = (
  name: unknown,
  route: { geometry?: Geometry | null } | null | undefined,
  isShownOnMap: unknown,
): boolean => validateText(name) && validateGeometry(route?.geometry) && typeof isShownOnMap === 'boolean';

export const validateBoat = (boat: { name?: unknown; type?: unknown } | null | undefined): boolean =>
  validateText(boat?.name) && isNumeric(boat?.type) && EDIT_BOAT_VESSEL_TYPE.includes(boat.type);

interface SnapshotFields {
  width?: number;
  height?: number;
  centerCoordinate?: unknown;
  bounds?: readonly unknown[];
}

/** A picture of the map needs a size, and a centre or two corners. */
export const validateSnapshotConfig = ({
  width,
  height,
  centerCoordinate,
  bounds,
}: SnapshotFields): boolean =>
  Boolean(width && height) &&
  (validateLocation(centerCoordinate) || [bounds?.[0], bounds?.[1]].every(validateLocation));

export const validateReview = ({ score, comment }: { score?: unknown; comment?: unknown }): boolean =>
  isNumeric(score) && score >= 1 && score <= MAX_STAR_COUNT && validateText(comment);

/** Metres. */
const DEEPEST_THRESHOLD = 10;

export const validateAutoRouteSettings = ({
  averageCruiseSpeed,
  depthThreshold,
}: {
  averageCruiseSpeed?: unknown;
  depthThreshold?: unknown;
}): boolean =>
  isNumeric(averageCruiseSpeed) &&
  averageCruiseSpeed > 0 &&
  isNumeric(depthThreshold) &&
  depthThreshold > 0 &&
  depthThreshold <= DEEPEST_THRESHOLD;

interface ForecastResponse {
  data?: { weatherdata?: { product?: { time?: unknown } | null } | null } | null;
}

export const validateWeatherData = (response: ForecastResponse | null | undefined): boolean =>
  Boolean(response?.data?.weatherdata?.product?.time);
