/*
 * Defines the Redux actions through which the editor's interface states what the user wants done
 * to a route. Nothing is changed here: a creator only packs its arguments into a named payload, or
 * carries none, and whoever listens for the type string does the work. During a drag, the long
 * press is dispatched when a point is captured, and on release either a move or an addition
 * follows, depending on whether the route already had the point. Points are mostly named by their
 * id, while leg groups travel as whole objects.
 */
import { createAction } from '@reduxjs/toolkit';
import type { Coordinates } from '@/measures/geodesy';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import type { RouteLegsGroup } from '../legsGroups';
import type { RoutePlace } from '../route';
import type { ModifyRouteElementOption, RoutePointVariant, SelectionOption } from './editorOptions';

// What the chart, the sheets and the dialogs of the route editor ask its tasks for.

export const ROUTE_EDITOR_ACTION_TYPES = {
  ON_HANDLE_ADD_POINT: 'ROUTE/ON_HANDLE_ADD_POINT',
  ON_HANDLE_MOVE_POINT: 'ROUTE/ON_HANDLE_MOVE_POINT',
  ON_HANDLE_REORDER_POINT: 'ROUTE/ON_HANDLE_REORDER_POINT',
  ON_HANDLE_DELETE_POINT: 'ROUTE/ON_HANDLE_DELETE_POINT',
  NAVIGATE_BACK: 'ROUTE/NAVIGATE_BACK',
  CLOSE_ROUTING_WITH_CONFIMATION_CHECK: 'ROUTE/CLOSE_ROUTING_WITH_CONFIMATION_CHECK',
  CLOSE_ROUTING_WITH_CONFIMATION_SUCCESS: 'ROUTE/CLOSE_ROUTING_WITH_CONFIMATION_SUCCESS',
  ON_SHORT_PRESS: 'ROUTE/ON_SHORT_PRESS',
  ON_LONG_PRESS: 'ROUTE/ON_LONG_PRESS',
  ON_SAVE_ROUTE: 'ROUTE/ON_SAVE_ROUTE',
  ON_EDIT_ROUTE: 'ROUTE/ON_EDIT_ROUTE',
  ON_MODIFY_ROUTE_LEGS_GROUP: 'ROUTE/ON_MODIFY_ROUTE_LEGS_GROUP',
  ON_RENAME_ROUTE_POINT: 'ROUTE/ON_RENAME_ROUTE_POINT',
  ON_SIMPLIFY_ROUTE_LEG: 'ROUTE/ON_SIMPLIFY_ROUTE_LEG',
} as const;
/**
 * `as const` on the table keeps every string a literal type, so each creator's `type` is narrowed
 * to its own action.
 */
const types = ROUTE_EDITOR_ACTION_TYPES;

/** The leg group into which a point goes, as the chart draws it. */
export interface PressedLine {
  /**
   * `id` in here is matched against `groupId` when the drag preview looks for the pressed group.
   * The drag also builds such an object by hand from the last group, so no other property can be
   * relied on.
   */
  properties: Record<string, unknown> | null;
}

/**
 * `feature` is the pressed line, or the last leg group when the finger was on none. With no groups
 * yet and no line pressed it is undefined. The drag passes no name.
 */
export const onHandleAddPoint = createAction(
  types.ON_HANDLE_ADD_POINT,
  (coordinates: Coordinates, feature?: PressedLine, routePointName?: string) => ({
    payload: { coordinates, feature, routePointName },
  }),
);
/**
 * The drag sends this only for a point it found on the route, with the last position it had for
 * the finger. If the finger never moved, that is where the press was.
 */
export const onHandleMovePoint = createAction(
  types.ON_HANDLE_MOVE_POINT,
  (coordinates: Coordinates, routePlaceId: string) => ({ payload: { coordinates, routePlaceId } }),
);
/**
 * Carries the places themselves, with their order given by the array, rather than a pair of
 * indices.
 */
export const onHandleReorderPoint = createAction(
  types.ON_HANDLE_REORDER_POINT,
  (routePoints: RoutePlace[]) => ({ payload: { routePoints } }),
);
export const onHandleDeletePoint = createAction(types.ON_HANDLE_DELETE_POINT, (routePlaceId: string) => ({
  payload: { routePlaceId },
}));

export const navigateBack = createAction(types.NAVIGATE_BACK);
/** Leaves the editor, and asks first where something would be lost. */
export const closeRoutingWithConfirmationCheck = createAction(types.CLOSE_ROUTING_WITH_CONFIMATION_CHECK);
/** Leaves the route editor, though the route isn't saved. */
export const closeRoutingWithConfirmationSuccess = createAction(types.CLOSE_ROUTING_WITH_CONFIMATION_SUCCESS);
/** None of the editor's modes is open any more. */
export const endDrawing = createAction('ROUTE/END_DRAWING');

/**
 * The payload object exists even without `mapData`, so a listener can read `payload.mapData` and
 * get undefined.
 */
export const onShortPress = createAction(types.ON_SHORT_PRESS, (mapData?: { features: FoundFeature[] }) => ({
  payload: { mapData },
}));
/** A finger has taken hold of a point. */
export const onLongPress = createAction(types.ON_LONG_PRESS);
/**
 * The creator and its type are named differently; listeners have to match `ROUTE/ON_SAVE_ROUTE`.
 */
export const onSaveAutoManulRoute = createAction(types.ON_SAVE_ROUTE);
/** Opens the selected route. */
export const onEditRoute = createAction(types.ON_EDIT_ROUTE);

/**
 * The group goes along as the caller held it at dispatch, so it may differ from the one in the
 * state by the time a listener reads it.
 */
export const onModifyRouteLegsGroup = createAction(
  types.ON_MODIFY_ROUTE_LEGS_GROUP,
  (option: ModifyRouteElementOption, routeLegsGroup: RouteLegsGroup) => ({
    payload: { option, routeLegsGroup },
  }),
);
export const onRenameRoutePlace = createAction(
  types.ON_RENAME_ROUTE_POINT,
  (routePlaceId: string, title: string) => ({ payload: { routePlaceId, title } }),
);
/** Without a group: the first one for which the router found no way. */
export const onSimplifyRouteLeg = createAction(
  types.ON_SIMPLIFY_ROUTE_LEG,
  (routeLegsGroup?: RouteLegsGroup) => ({ payload: { routeLegsGroup } }),
);

// Choosing the points of a route.

const ROUTE_CHOICE_ACTION_TYPES = {
  ON_CHOOSE_SELECTION: 'ROUTE/ON_CHOOSE_SELECTION',
  ON_CHOOSE_POINT: 'ROUTE/ON_CHOOSE_POINT',
  ON_SELECT_POINT: 'ROUTE/ON_SELECT_POINT',
  ON_EXTRA_POINT: 'ROUTE/ON_EXTRA_POINT',
  ON_UPDATE_POINT: 'ROUTE/ON_UPDATE_POINT',
  ON_REVERSE_POINTS: 'ROUTE/ON_REVERSE_POINTS',
  NAVIGATE_TO_CHOOSE_SELECTION: 'ROUTE/NAVIGATE_TO_CHOOSE_SELECTION',
  ON_CONFIRM_ROUTE: 'ROUTE/ON_CONFIRM_ROUTE',
  ON_EDIT_ROUTE_POINT: 'ROUTE/ON_EDIT_ROUTE_POINT',
  NAVIGATE_TO_SET_TO_FROM: 'ROUTE/NAVIGATE_TO_SET_TO_FROM',
} as const;
const choices = ROUTE_CHOICE_ACTION_TYPES;

export const onChooseSelection = createAction(choices.ON_CHOOSE_SELECTION, (option: SelectionOption) => ({
  payload: { option },
}));
/**
 * Coordinates are required here, whereas selecting, adding an extra point and updating can go
 * without them.
 */
export const onChoosePoint = createAction(choices.ON_CHOOSE_POINT, (coordinates: Coordinates) => ({
  payload: { coordinates },
}));
/** Without coordinates: what lies under the cross-hair. */
export const onSelectPoint = createAction(
  choices.ON_SELECT_POINT,
  (
    routePointVariant: RoutePointVariant,
    routePointId?: string,
    routePointName?: string,
    coordinates?: Coordinates,
  ) => ({ payload: { routePointVariant, routePointId, routePointName, coordinates } }),
);
/**
 * The name comes before the coordinates here; when updating a point the coordinates come first.
 */
export const onExtraPoint = createAction(
  choices.ON_EXTRA_POINT,
  (routePointName?: string, coordinates?: Coordinates) => ({ payload: { routePointName, coordinates } }),
);
/**
 * Only the id is required. An argument left out arrives as an undefined field in the payload.
 */
export const onUpdatePoint = createAction(
  choices.ON_UPDATE_POINT,
  (routePointId: string, coordinates?: Coordinates, routePointName?: string) => ({
    payload: { routePointId, coordinates, routePointName },
  }),
);
export const onReversePoints = createAction(choices.ON_REVERSE_POINTS);
/**
 * Takes the variant first and the place second, since there may be no place yet. Editing a point
 * takes them the other way round and requires both.
 */
export const navigateToChooseSelection = createAction(
  choices.NAVIGATE_TO_CHOOSE_SELECTION,
  (variant: RoutePointVariant, routePoint?: RoutePlace) => ({ payload: { variant, routePoint } }),
);
export const onConfirmRoute = createAction(choices.ON_CONFIRM_ROUTE);
/**
 * Carries the whole place, not just its id, together with the variant it is edited as.
 */
export const onEditRoutePoint = createAction(
  choices.ON_EDIT_ROUTE_POINT,
  (routePoint: RoutePlace, routePointVariant: RoutePointVariant) => ({
    payload: { routePoint, routePointVariant },
  }),
);
/** The form with the route's points shows. */
export const navigateToSetToFrom = createAction(choices.NAVIGATE_TO_SET_TO_FROM);
