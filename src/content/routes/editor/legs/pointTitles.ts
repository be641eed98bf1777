import { getLocation } from '@/core/location/locationState';
import type { HomeHarbor } from '@/core/session/user';
import { perRun } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { GorlinIcons, type GorlinIconsType } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import type { Coordinates } from '@/measures/geodesy';
import { getHomeHarborIsSet } from '../../../places/homeHarbor/homeHarbor';
import type { RoutePlace } from '../../route';
import { RoutePointPositionStatus } from '../../routeDrawing';
import { RoutePointVariant, SelectionOption } from '../editorOptions';

export type PositionStatus = (typeof RoutePointPositionStatus)[keyof typeof RoutePointPositionStatus];

export const variantOf = (status: PositionStatus): RoutePointVariant => {
  if (status === RoutePointPositionStatus.Start) {
    return RoutePointVariant.Start;
  }
  return status === RoutePointPositionStatus.End
    ? RoutePointVariant.Destination
    : RoutePointVariant.Additional;
};

/** What a point is called that has no name. */
export const getDefaultRoutePlaceTitle = (index: number, variant: RoutePointVariant): string => {
  switch (variant) {
    case RoutePointVariant.Start:
      return t('routing_set_from_to_starting_point');
    case RoutePointVariant.Destination:
      return t('routing_set_from_to_destination_point');
    default:
      return t('routing_editor_route_point', { index });
  }
};

/** A metre more or less makes no other place. */
const DECIMALS = 100_000;
export const getCoordinatesFromLocation = (coordinates: Coordinates | undefined): Coordinates =>
  (coordinates ?? []).map((degrees) => Math.round(degrees * DECIMALS) / DECIMALS);

export const isPlaceSelected = (place: RoutePlace | undefined, coordinates: Coordinates | undefined) => {
  const own = getCoordinatesFromLocation(place?.geometry.coordinates);
  const other = getCoordinatesFromLocation(coordinates);
  return own[0] === other[0] && own[1] === other[1];
};

interface Described {
  /** Along the route. */
  index: number;
  place: RoutePlace | undefined;
  location?: { longitude: number; latitude: number } | null;
  homeHarbor?: HomeHarbor;
  routePointVariant: RoutePointVariant;
}

/** The name of a point, or what else is known to be there. */
export const getRouteInputText = ({ index, place, location, homeHarbor, routePointVariant }: Described) => {
  if (place?.title) {
    return place.title;
  }
  if (location && isPlaceSelected(place, [location.longitude, location.latitude])) {
    return t('current_location');
  }
  if (homeHarbor && isPlaceSelected(place, homeHarbor.geometry?.coordinates)) {
    return t('home_harbor');
  }
  return getDefaultRoutePlaceTitle(index, routePointVariant);
};

/** Where the boat lay when a point was first told of. */
const boatAtFirst = perRun(() => new Map<string, Described['location']>());

/** The same for a point that is being chosen. The boat sails on from there, and the point keeps its name. */
export const getPointText = (
  state: RootState,
  place: RoutePlace | undefined,
  index: number,
  routePointVariant: RoutePointVariant,
) => {
  const known = boatAtFirst();
  const key = `${place?._id} ${place?.geometry.coordinates}`;
  const location = known.get(key) ?? getLocation(state);
  if (place) {
    known.set(key, location);
  }
  const homeHarbor = getHomeHarborIsSet(state);
  return getRouteInputText({ index, place, location, homeHarbor, routePointVariant });
};

export interface ChoiceItem {
  label: TextKey;
  icon: GorlinIconsType;
  option: SelectionOption;
  isEnabled: boolean;
}

/** The ways to choose a point besides the chart and the list of places. */
export const getRouteChooseOptionItem = (hasHomeHarbor: boolean, hasLocation: boolean): ChoiceItem[] => [
  {
    label: 'home_harbor',
    icon: GorlinIcons.Home,
    option: SelectionOption.HomeHarbor,
    isEnabled: hasHomeHarbor,
  },
  {
    label: 'my_location',
    icon: GorlinIcons.Locate,
    option: SelectionOption.CurrentLocation,
    isEnabled: hasLocation,
  },
  {
    label: 'coordinates',
    icon: GorlinIcons.LatLong,
    option: SelectionOption.SelectLatLong,
    isEnabled: true,
  },
];
