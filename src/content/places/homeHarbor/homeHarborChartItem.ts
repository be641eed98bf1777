import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import {
  type ChartItem,
  MiniInspectorSelectionType,
  selectedItemOf,
  showDetails,
} from '@/chart/selection/chartItem';
import { lazyPart } from '@/core/lazyCode';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { createRoute, share, shareChoice } from '../../items/itemActions';
import { PLACE_TYPES } from '../place';
import { edit, exportPlace } from '../placeChartItem';
import { deleteHomeHarbor } from './deleteHomeHarbor';
import { getHomeHarborIsSet } from './homeHarbor';
import { goBackAndSelectSetHomeHarbor, goToMapAndSelectSetHomeHarbor } from './openHomeHarbor';

const Kind = ORVANE_QUERY_FEATURES;

const ACTIONS = [
  createRoute,
  showDetails('place_details', true),
  share,
  // A harbor is chosen in steps of its own: the editor of places would make a place of it.
  { ...edit, press: goToMapAndSelectSetHomeHarbor },
  exportPlace,
  { label: 'delete', icon: GorlinIcons.Delete, press: deleteHomeHarbor } as const,
];

export const homeHarborChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.HomeHarbor,
  types: { [PLACE_TYPES.HOME_HARBOR]: Kind.HOME_HARBOR },
  features: { [Kind.HOME_HARBOR]: PLACE_TYPES.HOME_HARBOR },
  nearby: 'nearby_waypoints',
  find: (state) => {
    const harbor = getHomeHarborIsSet(state);
    return harbor && selectedItemOf(harbor, PLACE_TYPES.HOME_HARBOR);
  },
  mark: () => ({ icon: GorlinIcons.Home }),
  Content: lazyPart(() => import('../PlaceContent')),
  details: 'place_details',
  cardActions: [createRoute],
  actions: () => ACTIONS,
  menu: () => [shareChoice, ['edit', goBackAndSelectSetHomeHarbor], ['delete', deleteHomeHarbor]],
};
