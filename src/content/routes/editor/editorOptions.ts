import { platform } from '@/platform';

/** The part that a point plays in a route. */
export const RoutePointVariant = {
  Start: 'start',
  Destination: 'destination',
  Additional: 'additional',
} as const;
export type RoutePointVariant = (typeof RoutePointVariant)[keyof typeof RoutePointVariant];

/** Ways to choose a point, besides the chart and the user's places. */
export const SelectionOption = {
  HomeHarbor: 'home_harbor',
  CurrentLocation: 'current_location',
  SelectLatLong: 'select_lat_long',
} as const;
export type SelectionOption = (typeof SelectionOption)[keyof typeof SelectionOption];

/** What can be changed of a leg group or a point. */
export const ModifyRouteElementOption = {
  Manual: 'manual',
  Autoroute: 'autoroute',
  Rename: 'rename',
  Delete: 'delete',
} as const;
export type ModifyRouteElementOption =
  (typeof ModifyRouteElementOption)[keyof typeof ModifyRouteElementOption];

/** The menu of the places among which a point is chosen. */
export const WaypointsActionOption = { SortBy: 'sort_by', HideInMap: 'hide_in_map' } as const;
/** The menu of the route that is edited. */
export const RouteEditActionOption = { Rename: 'routing_editor_rename', HideInMap: 'hide_in_map' } as const;

/** Of the chart, to show one point of a route. */
export const POINT_ZOOM_LEVEL = 18;

/** Below the editor's bars and buttons, in points. */
export const getBottomOffset = () => (platform().device.os === 'ios' ? 32 : 16);
