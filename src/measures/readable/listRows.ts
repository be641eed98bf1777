import type { TextLookup } from '@/i18n/texts';
import type { DistanceUnit } from '../units';
import { getItemWithGroupTitle, type ListSorting, type SortedItem } from './groupTitles';
import {
  getRouteSubtitle,
  getSubtitleDate,
  getSubtitleDistance,
  getSubtitleGazetteer,
  getTrackSubtitle,
  type Reference,
  type TrackEnds,
  type WithArea,
  type WithLine,
  type WithPoint,
} from './subtitles';

export interface SummaryParams {
  /** Where distances are measured from. Null where nobody knows: then none is told. */
  location?: Reference;
  verticalUnits?: DistanceUnit;
  /** Leaves the date without the word that says what happened then. */
  hideSummaryString?: boolean;
}

interface SummaryRequest<Item> {
  item: Item;
  sorting: ListSorting;
  I18n: TextLookup;
  params?: SummaryParams;
}

type Dated = SortedItem & { created_at?: string | null };
type PlaceRow = Dated & WithPoint & WithArea;
type RouteRow = Dated & WithLine;
type TrackRow = RouteRow & TrackEnds;

export const getPlaceSummary = ({ item, sorting, I18n, params }: SummaryRequest<PlaceRow>) => {
  switch (sorting.type) {
    case 'GAZETTEER':
      return getSubtitleGazetteer(item);
    case 'TIME':
      return getSubtitleDate(item, I18n, params?.hideSummaryString);
    default:
      return getSubtitleDistance(item, params?.location, I18n);
  }
};

export const getRouteSummary = ({ item, sorting, I18n, params }: SummaryRequest<RouteRow>) =>
  sorting.type === 'TIME'
    ? getSubtitleDate(item, I18n, params?.hideSummaryString)
    : getRouteSubtitle(item, I18n, params?.verticalUnits);

export const getTrackSummary = ({ item, sorting, I18n, params }: SummaryRequest<TrackRow>) =>
  sorting.type === 'TIME'
    ? getSubtitleDate(item, I18n, params?.hideSummaryString)
    : getTrackSubtitle(item, I18n, params?.verticalUnits);

const withTitles =
  <Row extends SortedItem>(summaryOf: (request: SummaryRequest<Row>) => string | undefined) =>
  <Item extends Row>(
    items: readonly Item[],
    sorting: ListSorting,
    texts: TextLookup,
    params?: SummaryParams,
  ): (Item & { summary: string | undefined })[] =>
    items.map((sorted) => {
      const isTold = sorting.type !== 'DISTANCE' || params?.location !== null;
      const item = isTold ? getItemWithGroupTitle(sorted, sorting, texts) : sorted;
      return { ...item, summary: summaryOf({ item, sorting, I18n: texts, params }) };
    });

const byKind = {
  places: withTitles(getPlaceSummary),
  routes: withTitles(getRouteSummary),
  tracks: withTitles(getTrackSummary),
};

/** Gives the items of a sorted list their summary, and the first of each group its title. */
export const getItemsWithTitlesFunction = <Kind extends keyof typeof byKind>(kind: Kind) => byKind[kind];
