/*
 * Finds public places from two sources, the sea chart and the items of users. A single id is tried
 * among the users' items first, then on the chart. Searches read the chart alone: `around` narrows
 * what `inBox` returns, and `inBox` narrows what the chart gives.
 */
import { type Box, type LngLat, toWorld } from '../../chart/geometry/world';
import type { SeaChart } from '../../chart/seaChart';
import { isRecord } from '../../http/record';
import { refuse } from '../../http/refusal';
import type { Cloud } from '../cloud';
import { boxAround, isInside, metresFrom } from './area';
import { chartPlaceOf, chartPlacesUnder, type PublicPlace } from './chartPlaces';

/**
 * Longitude comes first. Numbers in text form fail, since Number.isFinite doesn't convert; further
 * finite values, such as a height, are allowed.
 */
export const isPosition = (value: unknown): value is LngLat =>
  Array.isArray(value) &&
  value.length >= 2 &&
  value.every(Number.isFinite) &&
  Math.abs(value[0]) <= 180 &&
  Math.abs(value[1]) <= 90;

const isPublicPlace = (value: unknown): value is PublicPlace =>
  isRecord(value) && isRecord(value.geometry) && isPosition(value.geometry.coordinates);

/** Those of the chart, and those that users have added. */
export class PublicPlaces {
  constructor(
    private readonly cloud: Cloud,
    private readonly openChart: () => Promise<SeaChart>,
  ) {}

  /** What a user has added is under review: whoever knows its id sees it, searches don't find it. */
  async find(id: string): Promise<PublicPlace> {
    const owner = this.cloud.ownerOf('public_places', id);
    const place = owner
      ? this.cloud.itemsOf(owner, 'public_places').find(id)
      : await chartPlaceOf(await this.openChart(), id);
    // Items of users hold what was sent, so the shape is checked here before callers read the
    // coordinates.
    return isPublicPlace(place) ? place : refuse('NOT_FOUND');
  }

  async inBox(box: Box): Promise<PublicPlace[]> {
    const places = await chartPlacesUnder(await this.openChart(), box);
    return places.filter(({ geometry }) => isInside(box, toWorld(geometry.coordinates)));
  }

  /** The nearest first. */
  async around(position: LngLat, metres: number): Promise<PublicPlace[]> {
    // The box only preselects: a square around a circle of 100 m reaches about 141 m at its
    // corners, so the distance is checked again.
    const point = toWorld(position);
    const away = metresFrom(point);
    return (await this.inBox(boxAround(point, metres)))
      .map((place) => ({ place, distance: away(place.geometry.coordinates) }))
      .filter(({ distance }) => distance <= metres)
      .sort((one, other) => one.distance - other.distance)
      .map(({ place }) => place);
  }
}
