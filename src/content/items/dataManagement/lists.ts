import type { UnknownAction } from '@reduxjs/toolkit';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import type { Item } from '@/core/items/item';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { i18n, type TextKey, type TextLookup } from '@/i18n/texts';
import type { SortedItem } from '@/measures/readable';
import { makeGetPlacesPrimaryFilters, makeGetSortedAndFilteredPlaces } from '../../places/placeLists';
import { downloadPlaces } from '../../places/placesCloud';
import { getAllDeletedPlaces, getAllNonDeletedPlaces, getIsPlacesLoading } from '../../places/placesState';
import { getIsBookmarksLoading } from '../../publicPlaces/bookmarks/bookmarksSelectors';
import { getBookmarks } from '../../publicPlaces/bookmarks/fetchBookmarks';
import { getSortedAndFilteredRoutes, makeGetRoutesPrimaryFilters } from '../../routes/routeLists';
import { downloadRoutes } from '../../routes/routesCloud';
import { getAllDeletedRoutes, getAllRoutes, getIsRoutesLoading } from '../../routes/routesState';
import { getSortedAndFilteredTracks, makeGetTracksPrimaryFilters } from '../../tracks/trackLists';
import { downloadTracks } from '../../tracks/tracksCloud';
import { getAllDeletedTracks, getAllTracks, getIsTracksLoading } from '../../tracks/tracksState';
import type { FilteringEntity } from '../filtering/filteringState';
import type { PrimaryFilterLimits, PrimaryFilterOption } from '../filtering/primaryFilters';
import { findStored } from '../itemLists';
import { applyPlaceSorting, applyRoutesSorting, applyTracksSorting } from '../sorting/sortingActions';
import { getPlaceSorting, getRoutesSorting, getTracksSorting } from '../sorting/sortingState';
import { SORTING_TYPES, type SortingSetting } from '../sorting/sortingTypes';
import { resolveRootMode } from './openedList';

/** An item as a list shows it. */
export interface ListRow extends Item, SortedItem {
  title?: string;
  name?: string;
  summary?: string;
  category_id?: string;
  color_id?: number;
  geometry?: { coordinates: unknown };
  sensor_data?: { tripId?: string; data_size?: number };
  isDownloaded?: boolean;
}

/** What tells the three lists apart. */
interface ItemList {
  /** Sorted, filtered, and with what is said of each. */
  rows: (state: RootState) => readonly ListRow[];
  /** Makes the selector of the tabs, of the items in use or of those in the bin. */
  makeTabs: (
    texts: TextLookup,
    isBin: boolean,
    limits?: PrimaryFilterLimits,
  ) => (state: RootState) => PrimaryFilterOption[];
  /** The records behind the rows. */
  inUse: (state: RootState) => readonly Item[];
  inBin: (state: RootState) => readonly Item[];
  isLoading: (state: RootState) => boolean;
  fetch: () => AppThunk<unknown>;
  sorting: (state: RootState) => SortingSetting;
  sortingTypes: readonly SortingSetting['type'][];
  applySorting: (sorting: SortingSetting) => UnknownAction;
  emptyTexts: readonly [caption: TextKey, tip: TextKey];
}

/** Selectors remember what they made by the texts that they were given: those of each language are another object. */
const lookups = perRun(() => new Map<string, TextLookup>());
const textsOfNow = (): TextLookup => {
  const locale = i18n.currentLocale();
  const texts = lookups().get(locale) ?? { ...i18n };
  lookups().set(locale, texts);
  return texts;
};

const placeRows = perRun(() => new Map<TextLookup, ReturnType<typeof makeGetSortedAndFilteredPlaces>>());
const getPlaceRows = (state: RootState) => {
  const texts = textsOfNow();
  const rows = placeRows().get(texts) ?? makeGetSortedAndFilteredPlaces(texts);
  placeRows().set(texts, rows);
  return rows(state);
};

export const LISTS: Record<FilteringEntity, ItemList> = {
  places: {
    rows: getPlaceRows,
    makeTabs: makeGetPlacesPrimaryFilters,
    inUse: getAllNonDeletedPlaces,
    inBin: getAllDeletedPlaces,
    isLoading: (state) => !IS_TEST_BUILD && (getIsPlacesLoading(state) || getIsBookmarksLoading(state)),
    fetch: () => (dispatch) => {
      dispatch(downloadPlaces());
      dispatch(getBookmarks());
    },
    sorting: getPlaceSorting,
    sortingTypes: Object.values(SORTING_TYPES.PLACES),
    applySorting: applyPlaceSorting,
    emptyTexts: ['no_places_caption', 'no_places_tip'],
  },
  routes: {
    rows: (state) => getSortedAndFilteredRoutes(state, textsOfNow()),
    makeTabs: makeGetRoutesPrimaryFilters,
    inUse: getAllRoutes,
    inBin: getAllDeletedRoutes,
    isLoading: getIsRoutesLoading,
    fetch: downloadRoutes,
    sorting: getRoutesSorting,
    sortingTypes: Object.values(SORTING_TYPES.ROUTES),
    applySorting: applyRoutesSorting,
    emptyTexts: ['no_routes_caption', 'no_routes_tip'],
  },
  tracks: {
    rows: (state) => getSortedAndFilteredTracks(state, textsOfNow()),
    makeTabs: makeGetTracksPrimaryFilters,
    inUse: getAllTracks,
    inBin: getAllDeletedTracks,
    isLoading: getIsTracksLoading,
    fetch: downloadTracks,
    sorting: getTracksSorting,
    sortingTypes: Object.values(SORTING_TYPES.TRACKS),
    applySorting: applyTracksSorting,
    emptyTexts: ['no_tracks_caption', 'no_tracks_tip'],
  },
};

const NONE: readonly ListRow[] = [];

/** The rows of the list that is open. */
export const getListItems = (state: RootState) => {
  const entity = resolveRootMode(state);
  return entity ? LISTS[entity].rows(state) : NONE;
};

/** The record behind a row. Lists write distances and titles of their own into the rows. */
export const recordOf = (state: RootState, row: ListRow): Item | undefined => {
  const entity = resolveRootMode(state);
  const { inUse, inBin } = LISTS[entity ?? 'places'];
  return findStored(row.deleted ? inBin(state) : inUse(state), row);
};
