import { perRun } from '@/core/store/holder';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { ORVANE_QUERY_FEATURES } from '../mapConstants';
import { type ChartItem, MiniInspectorSelectionType, type NearbyGroup } from './chartItem';
import { kindOf } from './mapFeatures';
import { CHART_OBJECT_TYPES, type SelectedItem, SelectedItemTypes } from './selectedItem';
import type { MapFeature } from './selectionActions';

const installed = perRun((): { items: readonly ChartItem[] } => ({ items: [] }));

/** Tells the chart what there can be on it, before anything can be selected. */
export const installChartItems = (items: readonly ChartItem[]) => {
  installed().items = items;
};
export const getChartItems = () => installed().items;

/** Without a type, an item is a point that was pressed. */
const typeOf = (item_type?: string) => item_type || SelectedItemTypes.NEW_PLACE;

/** What an item is; nothing for types that nobody has described. */
export const chartItemOf = ({ item_type, speed }: Pick<SelectedItem, 'item_type' | 'speed'>) =>
  getChartItems().find(
    ({ types, fits }) => Object.hasOwn(types, typeOf(item_type)) && (fits?.({ speed }) ?? true),
  );

const behindFeature = (type = '') =>
  getChartItems().find(({ features = {} }) => Object.hasOwn(features, type));

export const getMiniInspectorSelectionType = (item_type?: string, speed?: number) =>
  chartItemOf({ item_type, speed })?.kind;
/** The `type` of the features among which an item is found again. */
export const getQueryFeatureType = (item_type?: string, speed?: number): string | undefined =>
  chartItemOf({ item_type, speed })?.types[typeOf(item_type)];

export const getSelectionTypeByFeature = (type: string): string =>
  behindFeature(type)?.features?.[type] ?? SelectedItemTypes.NEW_PLACE;
export const getInspectorTypeByFeature = (type: string): MiniInspectorSelectionType =>
  behindFeature(type)?.kind ?? MiniInspectorSelectionType.PinnedLocation;

/** The whole record of what a feature of the chart stands for. Without properties it is a whole record already. */
export const findItem = (state: RootState, feature: MapFeature): SelectedItem | undefined =>
  feature.properties ? behindFeature(kindOf(feature))?.find?.(state, feature) : feature;

const Kind = ORVANE_QUERY_FEATURES;

/** In the order in which the inspector lists them, with the kind that each begins with. */
const GROUPS: [key: NearbyGroup, type: string][] = [
  ['nearby_waypoints', Kind.PLACE],
  ['nearby_routes', Kind.ROUTE],
  ['nearby_tracks', Kind.TRACK],
  ['nearby_public_places', Kind.PUBLIC_PLACE],
  ['nearby_tide_stations', Kind.TIDE_STATION],
  ['nearby_chart_objects', CHART_OBJECT_TYPES.CHART_OBJECT],
  ['nearby_vessels', Kind.VESSEL_STILL],
];

/** What lies around a point, by kind. */
export const getNearbyFeatureLabels = (features: MapFeature[], chartObjects: SelectedItem[]) =>
  GROUPS.flatMap(([key, type]) => {
    const own = features.filter((feature) => behindFeature(kindOf(feature))?.nearby === key);
    const items = key === 'nearby_chart_objects' ? chartObjects : own;
    const last = own.at(-1);
    const count = items.length;
    return count > 0
      ? [{ key, label: t(key, { count }), type: (last && kindOf(last)) ?? type, count, items }]
      : [];
  });
