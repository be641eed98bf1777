import { getHomeHarborIsSet } from '@/content/places/homeHarbor/homeHarbor';
import { PLACE_TYPES } from '@/content/places/place';
import { getAllPlaces } from '@/content/places/placesSelectors';
import { getAllRoutes } from '@/content/routes/routesSelectors';
import { getAllTracks } from '@/content/tracks/tracksSelectors';
import type { Item } from '@/core/items/item';
import type { RootState } from '@/core/store/types';
import { ORVANE_QUERY_FEATURES } from '../mapConstants';
import { kindOf } from './featureKinds';
import { type SelectedItem, toSelectedItem } from './selectedItem';
import type { MapFeature } from './selectionActions';

type Finder = (state: RootState, feature: MapFeature) => SelectedItem | undefined;
type Stored = Item & { geometry?: { coordinates: unknown } };

const known = new WeakMap<Stored, SelectedItem>();
/** Records are replaced when they change, never changed, so each is turned into a selected item once. */
const selectedItemOf = (stored: Stored, item_type = stored.item_type): SelectedItem => {
  const item = known.get(stored) ?? { ...toSelectedItem(stored), item_type };
  known.set(stored, item);
  return item;
};

const amongst =
  (list: (state: RootState) => Stored[]): Finder =>
  (state, { properties }) => {
    const { _id: id, client_id: clientId } = properties ?? {};
    // A saved item gets another id from the cloud while the user looks at it.
    const found = list(state).find(
      ({ _id, client_id }) => (id && _id === id) || (clientId && client_id === clientId),
    );
    return found && selectedItemOf(found);
  };

const itself: Finder = (_state, feature) => feature;

const findHomeHarbor: Finder = (state) => {
  const harbor = getHomeHarborIsSet(state);
  return harbor && selectedItemOf(harbor, PLACE_TYPES.HOME_HARBOR);
};

const Kind = ORVANE_QUERY_FEATURES;

/** Where the record behind a feature of the chart is kept. Tide stations and vessels get their lines here. */
const FINDERS: Partial<Record<string, Finder>> = {
  [Kind.ROUTE]: amongst(getAllRoutes),
  [Kind.TRACK]: amongst(getAllTracks),
  [Kind.PLACE]: amongst(getAllPlaces),
  [Kind.HOME_HARBOR]: findHomeHarbor,
  // Until there are public places themselves, those that the user has bookmarked.
  [Kind.PUBLIC_PLACE]: amongst(getAllPlaces),
  [Kind.NAVILY_PUBLIC_PLACE]: itself,
  [Kind.PUBIC_PLACE_SEARCH_RESULT]: itself,
};

/** The whole record of what a feature of the chart stands for. Without properties it is a whole record already. */
export const findItem: Finder = (state, feature) =>
  feature.properties ? FINDERS[kindOf(feature) ?? '']?.(state, feature) : feature;
