import type { Item } from './item';
import { ROUTE_TYPES } from './itemTypes';

/** The `flags` of places, routes and tracks: how they show on the chart. Route points have numbers of their own. */
export enum RuROFlag {
  HideWTR = 0,
  IconOnlyWTR = 1,
  IconAndNameWTR = 2,
  HideRoutePoint = 4,
  IconOnlyRoutePoint = 5,
  IconAndNameRoutePoint = 6,
}

export enum MapItemStatus {
  Hidden = 0,
  Visible = 1,
  IconOnly = 2,
}

interface Shared {
  share_id?: string;
  user_settings?: { flags?: number };
}

/** The user's own copy of a shared route names the share too, until that has gone. */
const isShare = ({ share_id, item_type }: Item & Shared) => share_id && item_type !== ROUTE_TYPES.ROUTE;

export const getItemVisibilityStatus = (item: Item & Shared): MapItemStatus => {
  const flags = isShare(item) ? (item.user_settings?.flags ?? RuROFlag.IconAndNameWTR) : item.flags;
  if (flags === RuROFlag.HideWTR || flags === RuROFlag.HideRoutePoint) {
    return MapItemStatus.Hidden;
  }
  return flags === RuROFlag.IconOnlyWTR || flags === RuROFlag.IconOnlyRoutePoint
    ? MapItemStatus.IconOnly
    : MapItemStatus.Visible;
};

export const getItemVisibility = (item: Item & Shared) =>
  getItemVisibilityStatus(item) !== MapItemStatus.Hidden;

/** A point of a chartplotter's route, which lies among the places. */
export const isRoutePoint = (item: Item) => 'place_type' in item && item.place_type === 'route_point';

export const setVisibilityFlag = (status: MapItemStatus, isRoutePoint: boolean): RuROFlag => {
  if (status === MapItemStatus.Hidden) {
    return isRoutePoint ? RuROFlag.HideRoutePoint : RuROFlag.HideWTR;
  }
  return isRoutePoint ? RuROFlag.IconAndNameRoutePoint : RuROFlag.IconAndNameWTR;
};
