import { t } from '@/i18n/texts';
import { ORVANE_QUERY_FEATURES } from '../mapConstants';
import { getNearbyGroup, kindOf, type NearbyGroup } from './featureKinds';
import { CHART_OBJECT_TYPES, type SelectedItem } from './selectedItem';
import type { MapFeature } from './selectionActions';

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
    const own = features.filter((feature) => getNearbyGroup(kindOf(feature)) === key);
    const items = key === 'nearby_chart_objects' ? chartObjects : own;
    const last = own.at(-1);
    const count = items.length;
    return count > 0
      ? [{ key, label: t(key, { count }), type: (last && kindOf(last)) ?? type, count, items }]
      : [];
  });
