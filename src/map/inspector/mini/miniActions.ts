/*
 * Works out which buttons the small card offers for a kind of selection. A list per kind gives the
 * labels in display order, and a shared table gives the icon and the thunk for a label. The lookup
 * joins the two and leaves out labels that the table doesn't hold.
 */
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { MiniInspectorSelectionType as Kind } from '@/chart/selection/featureKinds';
import { updateSelectionMode } from '@/chart/selection/selectionActions';
import { savePlaceFromCurrentLocation } from '@/content/places/placeFlows';
import type { AppThunk } from '@/core/store/types';
import { GorlinIcons, type GorlinIconsType } from '@/design';
import type { TextKey } from '@/i18n/texts';

interface MiniAction {
  /** The key of the button's text. */
  label: TextKey;
  icon: GorlinIconsType;
  /**
   * Already a thunk, to be dispatched as it stands and not called first to obtain one.
   */
  press: AppThunk<unknown>;
}

const openFullInspector: AppThunk<unknown> = (dispatch) =>
  dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR));
/**
 * Shared by the details labels, which differ only in their text; the lookup spreads it into a new
 * object, so the label never lands on this one.
 */
const details = { icon: GorlinIcons.Info, press: openFullInspector };

/** What can be done from the small card. Routes, tracks' sharing and tides get their lines here. */
const ACTIONS: Partial<Record<TextKey, Omit<MiniAction, 'label'>>> = {
  place_details: details,
  route_details: details,
  track_details: details,
  special_mark_details: details,
  ais_vessel_details: details,
  add_place: { icon: GorlinIcons.Add, press: (dispatch) => dispatch(savePlaceFromCurrentLocation()) },
  inside_cursor: { icon: GorlinIcons.Cursor, press: (dispatch) => dispatch(updateSelectionMode(true)) },
};

const PLACE: TextKey[] = ['create_route', 'place_details', 'inside_cursor'];
const VESSEL: TextKey[] = ['ais_vessel_details', 'inside_cursor'];

/**
 * The full Record makes the compiler demand a list for every kind, so a new kind can't be
 * forgotten here. The order within a list is the order of the result.
 */
const LISTS: Record<Kind, TextKey[]> = {
  [Kind.Place]: PLACE,
  [Kind.HomeHarbor]: PLACE,
  [Kind.PublicPlace]: PLACE,
  [Kind.Search]: PLACE,
  [Kind.Route]: ['navigate', 'route_details', 'inside_cursor'],
  [Kind.Track]: ['share', 'track_details', 'inside_cursor'],
  [Kind.Metadata]: ['create_route', 'special_mark_details', 'inside_cursor'],
  [Kind.TideStation]: ['tide_details', 'inside_cursor'],
  [Kind.PinnedLocation]: ['create_route', 'add_place', 'inside_cursor'],
  [Kind.VesselStill]: VESSEL,
  [Kind.VesselMoving]: VESSEL,
};

/** Only their owners share tracks from here. */
export const getMiniActions = (kind: Kind | undefined, isOwn: boolean): MiniAction[] =>
  (kind === undefined ? (['inside_cursor'] as const) : LISTS[kind]).flatMap((label) => {
    // Undefined becomes an empty array, which flatMap removes. Without a kind, just the cursor
    // action is returned.
    const action = label === 'share' && !isOwn ? undefined : ACTIONS[label];
    return action ? { label, ...action } : [];
  });
