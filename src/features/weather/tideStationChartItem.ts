import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import { awaited, type ChartItem, MiniInspectorSelectionType } from '@/chart/selection/chartItem';
import { TIDE_STATION_TYPES } from '@/chart/selection/selectedItem';

const { TIDE_STATION } = ORVANE_QUERY_FEATURES;

export const tideStationChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.TideStation,
  types: { [TIDE_STATION_TYPES.TIDE_STATION]: TIDE_STATION },
  features: { [TIDE_STATION]: TIDE_STATION_TYPES.TIDE_STATION },
  nearby: 'nearby_tide_stations',
  mark: ({ iconName }) => ({ symbols: [{ ic_name: iconName, ic_off_x: 0, ic_off_y: 0 }] }),
  /** Today's highest and lowest water. The words are the same in every language. */
  subtitle: ({ events = [] }) => {
    const today = events.find(({ day }) => day === new Date().getDate());
    return today ? `Max ${today.maxValueTime} / Min ${today.minValueTime}` : '';
  },
  details: awaited('tide_details'),
};
