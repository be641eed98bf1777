import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { type ChartItem, MiniInspectorSelectionType } from '@/chart/selection/chartItem';
import { SEARCH_TYPES } from '@/chart/selection/selectedItem';
import { lazyPart } from '@/core/lazyCode';
import { createRoute, measureDistance, share } from '../items/itemActions';
import { addPlace } from '../places/placeChartItem';

const ACTIONS = [createRoute, addPlace, measureDistance, share];

/** What the geocoder has found. */
export const searchResultChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.Search,
  types: {
    [SEARCH_TYPES.SEARCH_RESULT]: ORVANE_QUERY_FEATURES.PLACE,
    [SEARCH_TYPES.LOCAL_SEARCH_RESULT]: ORVANE_QUERY_FEATURES.PLACE,
  },
  subtitle: ({ adm2, source }) => [adm2, source].filter(Boolean).join(', '),
  Content: lazyPart(() => import('../publicPlaces/inspector/PublicPlaceContent')),
  details: 'place_details',
  cardActions: [createRoute],
  actions: () => ACTIONS,
};
