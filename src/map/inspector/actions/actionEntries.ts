import { setMapOverlaySetHomeHarbor } from '@/chart/modes/overlayActions';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { selectItemRequestByTypeAndId } from '@/chart/selection/selectionActions';
import { dataExportSetLoading, ExportType } from '@/content/items/exchange/exportRequest';
import { deleteHomeHarbor } from '@/content/places/homeHarbor/deleteHomeHarbor';
import { editPlace, savePlaceFromCurrentLocation } from '@/content/places/placeFlows';
import { postBookmark } from '@/content/publicPlaces/bookmarks/changeBookmarks';
import { updateTrack } from '@/content/tracks/saveTrack';
import { isTrack } from '@/content/tracks/track';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { GorlinIcons, type GorlinIconsType } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import type { ActionName } from './actionLists';
import { showDeleteConfirmationModal } from './showDeleteConfirmationModal';

/** One thing that can be done with an item. */
export interface ActionEntry {
  /** The key of the button's text. */
  label: TextKey;
  icon: GorlinIconsType;
  /** `showDetails` turns from the card of a neighbour to the neighbour itself. */
  press: (item: SelectedItem, showDetails: (item: SelectedItem) => void) => AppThunk<unknown>;
  /** Its button has each word on a line of its own. */
  isStacked?: boolean;
  /** Works on the selection, so a neighbour is selected first. */
  requirePreselect?: boolean;
  /** Changes the item in its list, from where it is then shown anew. */
  requireReloadAfter?: boolean;
  /** Whoever sees the details already needs no way there. */
  isForNeighbours?: boolean;
}

const rename =
  (item: SelectedItem): AppThunk =>
  (dispatch) => {
    const onSave = (name: string) => {
      if (isTrack(item)) {
        dispatch(updateTrack({ ...item, name }));
        dispatch(selectItemRequestByTypeAndId(item));
      }
    };
    const label = t('title');
    const params = { label, placeHolder: label, defaultValue: item.name, isMultiline: false, onSave };
    navigationUtils.navigate('InputScreen', params);
  };

const bookmark = ({ geometry, ...item }: SelectedItem) =>
  postBookmark({ ...item, geometry: geometry?.type === 'Point' ? geometry : undefined });

const exportAs = (type: ExportType): ActionEntry => ({
  label: 'export',
  icon: GorlinIcons.Export,
  press: (item) => (dispatch) => dispatch(dataExportSetLoading(type, [item])),
});

const details = (label: TextKey, requirePreselect = false): ActionEntry => ({
  label,
  icon: GorlinIcons.Info,
  press: (item, showDetails) => () => showDetails(item),
  requirePreselect,
  isForNeighbours: true,
});

/** What has an owner already. Whoever builds another one gives it its line here, and it shows in its places. */
const ENTRIES: Partial<Record<ActionName, ActionEntry>> = {
  place_details: details('place_details', true),
  route_details: details('route_details'),
  track_details: details('track_details'),
  special_mark_details: details('special_mark_details'),
  vessel_details: details('ais_vessel_details', true),
  add_place: {
    label: 'add_place',
    icon: GorlinIcons.Add,
    press: () => (dispatch) => dispatch(savePlaceFromCurrentLocation()),
    requirePreselect: true,
  },
  edit_place: {
    label: 'edit',
    icon: GorlinIcons.Edit,
    press: () => (dispatch) => dispatch(editPlace()),
    requirePreselect: true,
  },
  set_home_harbor: {
    label: 'set_home_harbor',
    icon: GorlinIcons.Home,
    press: () => (dispatch) => dispatch(setMapOverlaySetHomeHarbor()),
  },
  bookmark: { label: 'bookmark', icon: GorlinIcons.Bookmark, press: bookmark },
  remove_bookmark: {
    label: 'remove_bookmark',
    icon: GorlinIcons.SavedBookmark,
    press: showDeleteConfirmationModal,
    isStacked: true,
  },
  delete_place: { label: 'delete', icon: GorlinIcons.Delete, press: showDeleteConfirmationModal },
  delete_home_harbor: { label: 'delete', icon: GorlinIcons.Delete, press: deleteHomeHarbor },
  export_place: exportAs(ExportType.Waypoints),
  export_route: exportAs(ExportType.Routes),
  rename: { label: 'rename', icon: GorlinIcons.Edit, press: rename },
};

export const getActionEntries = (names: ActionName[], isNearbyMode: boolean): ActionEntry[] =>
  names
    .flatMap((name) => ENTRIES[name] ?? [])
    .filter(({ isForNeighbours }) => isNearbyMode || !isForNeighbours);
