/*
 * Builds the line under the name of a place, route or track from its record. Distances, dates,
 * depths and lengths are worked out by the neighbouring modules and put into translated phrases
 * here. Where a record lacks what a line needs, most functions give undefined; the distance gives
 * a blank and the dates an empty text.
 */
import type { TextLookup } from '@/i18n/texts';
import type { CoordinatesMode } from '../coordinates';
import {
  type Coordinates,
  getDistanceToCoordinates,
  lengthOf,
  type PointGeometry,
  type StoredLine,
} from '../geodesy';
import { DISTANCE_UNITS, type DistanceUnit, getConvertedHeight, kmToNauticalMiles } from '../units';
import { type DateInput, readDate } from './dateInput';
import { monthName } from './dates';
import { computeLengthLabel } from './lengths';
import { localizeCoordinatesUnit } from './positions';
import { getUnitAbbreviation } from './words';

// The second line of places, routes and tracks. A damaged record may lack its geometry.

export interface WithPoint {
  geometry?: PointGeometry | null;
}

export type WithLine = StoredLine;

export type Reference = Coordinates | null | undefined;

/** "1.62nm away", or a single blank that keeps the line's height. */
export const getSubtitleDistance = (item: WithPoint, reference: Reference, texts: TextLookup): string => {
  if (!reference || !item.geometry) {
    return ' ';
  }
  const kilometres = getDistanceToCoordinates(item.geometry.coordinates, reference);
  return texts.t('distance_away_nm', { distance: kmToNauticalMiles(kilometres) });
};

/**
 * A date that cannot be read gives an empty text, without the word. Day, month and year are taken
 * in local time.
 */
const dayAfterWord = (input: DateInput, word: string | undefined, texts: TextLookup): string => {
  const date = readDate(input);
  if (!date) {
    return '';
  }
  const day = `${date.getDate()} ${monthName(date.getMonth(), texts)}, ${date.getFullYear()}`;
  return word ? `${word} - ${day}` : day;
};

/** "Created - 5 July, 2023" */
export const getSubtitleDate = (
  item: { created_at?: string | null },
  texts: TextLookup,
  isWordHidden = false,
): string => dayAfterWord(item.created_at, isWordHidden ? undefined : texts.t('created_at_summary'), texts);

/**
 * The check is for the type, not for truth, so a depth of 0 is still shown.
 */
export const getSubtitleDepth = (
  item: { depth?: number | null },
  { verticalUnits }: { verticalUnits: DistanceUnit },
  texts: TextLookup,
): string | undefined =>
  typeof item.depth === 'number'
    ? `${getConvertedHeight(item.depth, verticalUnits)} ${getUnitAbbreviation(verticalUnits, texts)}`
    : undefined;

/**
 * Either area may be missing: with adm2 alone the text is just that name, without a comma. With
 * neither, the joined text is empty and becomes undefined.
 */
export interface WithArea {
  adm_areas?: { adm2?: string | null; adm4?: string | null } | null;
}

/** The smaller area first: "Nesodden, Akershus". */
export const getSubtitleGazetteer = ({ adm_areas: areas }: WithArea): string | undefined =>
  [areas?.adm4, areas?.adm2].filter(Boolean).join(', ') || undefined;

/**
 * The one way both routes and tracks get their length, so the two are worded alike.
 */
const lineLabel = (line: StoredLine, unit: DistanceUnit, texts: TextLookup) =>
  computeLengthLabel(lengthOf(line), unit, texts);

export const getRouteSubtitle = (
  route: WithLine | null | undefined,
  texts: TextLookup,
  unit: DistanceUnit = DISTANCE_UNITS.METERS,
): string | undefined =>
  route?.geometry
    ? texts.t('route_distance_summary', { distance: lineLabel(route, unit, texts) })
    : undefined;

export interface TrackEnds {
  from?: string | null;
  to?: string | null;
}

/**
 * The text "N/A" counts as no name, like null and an empty text. As a type guard it also lets the
 * caller pass both ends on as strings.
 */
const isNamed = (end: string | null | undefined): end is string => Boolean(end) && end !== 'N/A';

export const getTrackSubtitle = (
  track: (WithLine & TrackEnds) | null | undefined,
  texts: TextLookup,
  unit: DistanceUnit = DISTANCE_UNITS.METERS,
): string | undefined => {
  // A track may carry its course in either field; only without both is there nothing to measure.
  if (!track?.geometry && !track?.line) {
    return undefined;
  }
  const { from, to } = track;
  const distance = lineLabel(track, unit, texts);
  // Both ends must be named for the full phrase. With only one, the length stands alone.
  return isNamed(from) && isNamed(to) ? texts.t('track_summary', { from, to, distance }) : distance;
};

/**
 * Falls back to the length only when no departure time is set. One that is set but unreadable
 * gives an empty text.
 */
export const getSubtitleDeparture = (
  route: WithLine & { departure_time?: DateInput },
  texts: TextLookup,
): string | undefined =>
  route.departure_time
    ? dayAfterWord(route.departure_time, texts.t('departure_time_summary'), texts)
    : getRouteSubtitle(route, texts);

/**
 * Without a reference the distance is only a blank, and the position in brackets still follows.
 */
export const getPlaceSubtitle = (
  place: WithPoint | null | undefined,
  texts: TextLookup,
  reference: Reference,
  format: CoordinatesMode,
): string | undefined =>
  place?.geometry
    ? `${getSubtitleDistance(place, reference, texts)} (${localizeCoordinatesUnit(place.geometry.coordinates, format, texts)})`
    : undefined;
