import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import {
  type ChartItem,
  type ItemAction,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { getChartObjectName } from '@/chart/selection/chartObjects';
import { CHART_OBJECT_TYPES, type SelectedItem, SelectedItemTypes } from '@/chart/selection/selectedItem';
import { createRoute, share } from '@/content/items/itemActions';
import { addPlace, setHomeHarbor } from '@/content/places/placeChartItem';
import { addPublicPlace } from '@/content/publicPlaces/contribution/contributePlace';
import { lazyPart } from '@/core/lazyCode';
import { GorlinIcons } from '@/design/icons/gorlinIcons';

const nameOf = ({ attributes = [], category_description }: SelectedItem) =>
  getChartObjectName(attributes, category_description) ?? '';
const OBJECT_ACTIONS = [createRoute, showDetails('special_mark_details'), addPlace, share];

/** A buoy, a light or a wreck, as the chart itself has it. */
export const chartObjectItem: ChartItem = {
  kind: MiniInspectorSelectionType.Metadata,
  types: { [CHART_OBJECT_TYPES.CHART_OBJECT]: undefined },
  mark: ({ icons = [] }) => (icons.length > 0 ? { symbols: icons } : { icon: GorlinIcons.Cursor }),
  subtitle: nameOf,
  neighbourSubtitle: nameOf,
  Content: lazyPart(() => import('./ChartObjectContent')),
  details: 'special_mark_details',
  cardActions: [createRoute],
  actions: () => OBJECT_ACTIONS,
};

/** Tells everybody of a harbor that the chart lacks. */
const contribute: ItemAction = {
  label: 'add_to_cruising_guide',
  icon: GorlinIcons.Info,
  press: () => (dispatch) => dispatch(addPublicPlace()),
};

const PIN_ACTIONS = [addPlace, createRoute, share, setHomeHarbor, contribute];

/** A point that was pressed, whatever there is. */
export const pinChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.PinnedLocation,
  types: { [SelectedItemTypes.NEW_PLACE]: ORVANE_QUERY_FEATURES.PLACE },
  Content: lazyPart(() => import('./PinnedContent')),
  cardActions: [createRoute, addPlace],
  actions: () => PIN_ACTIONS,
};
