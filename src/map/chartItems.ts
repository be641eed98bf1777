import type { ChartItem } from '@/chart/selection/chartItem';
import { homeHarborChartItem } from '@/content/places/homeHarbor/homeHarborChartItem';
import { placeChartItem } from '@/content/places/placeChartItem';
import { publicPlaceChartItem } from '@/content/publicPlaces/publicPlaceChartItem';
import { routeChartItem } from '@/content/routes/routeChartItem';
import { searchResultChartItem } from '@/content/search/searchResultChartItem';
import { trackChartItem } from '@/content/tracks/trackChartItem';
import { vesselChartItems } from '@/features/traffic/vesselChartItem';
import { tideStationChartItem } from '@/features/weather/tideStationChartItem';
import { chartObjectItem, pinChartItem } from './inspector/pointChartItems';

/** Everything that can be selected on the chart. */
export const chartItems: readonly ChartItem[] = [
  placeChartItem,
  homeHarborChartItem,
  publicPlaceChartItem,
  routeChartItem,
  trackChartItem,
  ...vesselChartItems,
  tideStationChartItem,
  searchResultChartItem,
  chartObjectItem,
  pinChartItem,
];
