import type { ComponentType } from 'react';
import type { Item } from '@/core/items/item';
import type { Cases } from '@/core/items/listReducer';
import type { AppThunk, RootState } from '@/core/store/types';
import { GorlinIcons, type GorlinIconsType } from '@/design/icons/gorlinIcons';
import type { TextKey } from '@/i18n/texts';
import type { ChartIcon } from './chartObjects';
import { type SelectedItem, toSelectedItem, type WithGeometry } from './selectedItem';
import type { MapFeature } from './selectionActions';
import type { SelectionState } from './selectionState';

/** The kinds of content that the inspectors show. Analytics count by these numbers. */
export enum MiniInspectorSelectionType {
  Metadata = 0,
  PublicPlace = 1,
  Place = 2,
  HomeHarbor = 3,
  Route = 4,
  Track = 5,
  VesselMoving = 6,
  VesselStill = 7,
  Search = 8,
  TideStation = 9,
  PinnedLocation = 10,
}

/** Groups of neighbours; each name is the key of the group's text too. */
export type NearbyGroup =
  | 'nearby_waypoints'
  | 'nearby_routes'
  | 'nearby_tracks'
  | 'nearby_public_places'
  | 'nearby_tide_stations'
  | 'nearby_chart_objects'
  | 'nearby_vessels';

/** What tells at a glance what an item is: an icon, a picture, the chart's own symbols, or the icon of a place. */
export type ItemMark =
  | { icon: GorlinIconsType }
  /** Turned by `heading`, in degrees. */
  | { picture: number | undefined; heading?: number }
  | { symbols: ChartIcon[] }
  | { category: string | undefined; color: number | undefined };

/** One thing that can be done with an item, as an inspector offers it. */
export interface ItemAction {
  /** The key of the button's text. */
  label: TextKey;
  icon: GorlinIconsType;
  /** `showDetails` turns from the card of a neighbour to the neighbour itself. */
  press: (item: SelectedItem, showDetails: (item: SelectedItem) => void) => AppThunk<unknown>;
  /** Whether it does anything for the item as that is now. */
  fits?: (item: SelectedItem, state: RootState) => boolean;
  /** Its button has each word on a line of its own. */
  isStacked?: boolean;
  /** Works on the selection, so a neighbour is selected first. */
  requirePreselect?: boolean;
  /** Changes the item in its list, from where it is then shown anew. */
  requireReloadAfter?: boolean;
  /** Whoever sees the details already needs no way there. */
  isForNeighbours?: boolean;
}
/** In the order in which they are offered. */
export type ItemActions = readonly (ItemAction | undefined)[];
export const fittingActions = (actions: ItemActions, item: SelectedItem, state: RootState): ItemAction[] =>
  actions.flatMap((action) => (action && (action.fits?.(item, state) ?? true) ? action : []));

/** An entry of an item's menu. */
export type MenuChoice = readonly [label: TextKey, choose: (item: Item) => AppThunk<unknown>];

/** The way from the card of a neighbour to all that is known of it. */
export const showDetails = (label: TextKey, requirePreselect = false): ItemAction => ({
  label,
  icon: GorlinIcons.Info,
  press: (item, show) => () => show(item),
  requirePreselect,
  isForNeighbours: true,
});

/**
 * One kind of thing on the chart, as its feature describes it: `src/map/chartItems.ts` lists them all. They are read
 * while the application starts, so whatever draws in them is a `lazyPart`.
 */
export interface ChartItem {
  kind: MiniInspectorSelectionType;
  /** Its `item_type`s, each with the `type` of the features among which such an item is found again. */
  types: Partial<Record<string, string>>;
  /** Where several descriptions share a type: whether this one is meant. */
  fits?: (item: Pick<SelectedItem, 'speed'>) => boolean;
  /** The `type`s of the features that stand for it on the chart, each with the `item_type` behind it. */
  features?: Partial<Record<string, string>>;
  nearby?: NearbyGroup;

  /** The whole record behind one of its features. */
  find?: (state: RootState, feature: MapFeature) => SelectedItem | undefined;
  /** Asks for what is missing, when a press has selected it and when the internet is back. What comes reaches it through `follow`. */
  load?: (item: SelectedItem) => AppThunk<unknown>;
  /** The cloud has stored a new one: the chart shows what `find` makes of the answer. */
  created?: {
    action: string;
    find: (state: RootState, answer: Record<string, unknown>) => SelectedItem | undefined;
  };
  /** How the selected item follows what happens to it elsewhere, its photos for example. */
  follow?: (on: Cases<SelectionState>) => void;
  /** A press on a part of the selected item, such as a photo along a track. Tells whether that was one. */
  openPart?: (item: SelectedItem, feature: MapFeature) => boolean;

  /** A cursor without it. */
  mark?: (item: SelectedItem) => ItemMark;
  /** What tells more than its name; without it, when it was changed last. */
  subtitle?: (item: SelectedItem) => string;
  /** The same in a list of neighbours. */
  neighbourSubtitle?: (item: SelectedItem) => string | undefined;
  /** Stands under its name, at the head of all about it. */
  UnderName?: ComponentType<{ selectedItem: SelectedItem }>;
  /** Stands in place of the way there. */
  summary?: (item: SelectedItem) => ComponentType<{ selectedItem: SelectedItem }> | undefined;
  Content?: ComponentType<{ selectedItem: SelectedItem }>;
  /** Says little without the internet. */
  needsInternet?: (item: SelectedItem) => boolean;

  /** The text of the small card's button that leads to all about it. */
  details?: TextKey;
  /** On the small card, before that. */
  cardActions?: ItemActions;
  actions?: (item: SelectedItem, state: RootState) => ItemActions;
  /** Without the entry that closes it. Where there are none, there is no menu. */
  menu?: (item: Item, state: RootState) => readonly (MenuChoice | undefined)[];
}

type Stored = Item & WithGeometry;

const known = new WeakMap<Stored, SelectedItem>();
/** Records are replaced when they change, never changed, so each is turned into a selected item once. */
export const selectedItemOf = (stored: Stored, item_type = stored.item_type): SelectedItem => {
  const item = known.get(stored) ?? { ...toSelectedItem(stored), item_type };
  known.set(stored, item);
  return item;
};

/** Looks for the record behind a feature in a list of the user's items. */
export const amongst =
  (list: (state: RootState) => Stored[]): NonNullable<ChartItem['find']> =>
  (state, { properties }) => {
    const { _id: id, client_id: clientId } = properties ?? {};
    // A saved item gets another id from the cloud while the user looks at it.
    const found = list(state).find(
      ({ _id, client_id }) => (id && _id === id) || (clientId && client_id === clientId),
    );
    return found && selectedItemOf(found);
  };

/** Looks for the item that the cloud's answer is about, by the id that the phone gave it. */
export const createdAmongst = (list: Stored[], { client_id }: Record<string, unknown>) => {
  const created = list.find((item) => item.client_id !== undefined && item.client_id === client_id);
  return created && toSelectedItem(created);
};
