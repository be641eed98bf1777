import boatRadarMoving from '@assets/mapImages/boat_radar_moving.png';
import boatRadarStill from '@assets/mapImages/boat_radar_still.png';
import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import {
  amongst,
  type ChartItem,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { VESSEL_TYPES } from '@/chart/selection/selectedItem';
import { lazyPart } from '@/core/lazyCode';
import { i18n } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import { isNumeric } from '@/measures/validators';
import { getRadarFilteredVessels } from './vessels';

/** Metres per second: a vessel that is faster moves. */
export const RADAR_STILL_SPEED_THRESHOLD = 0.5;

const Kind = ORVANE_QUERY_FEATURES;
const ACTIONS = [showDetails('ais_vessel_details', true)];

const stillVessel: ChartItem = {
  kind: MiniInspectorSelectionType.VesselStill,
  types: { [VESSEL_TYPES.VESSEL]: Kind.VESSEL_STILL },
  features: { [Kind.VESSEL_STILL]: VESSEL_TYPES.VESSEL },
  nearby: 'nearby_vessels',
  find: amongst(getRadarFilteredVessels),
  mark: () => ({ picture: boatRadarStill }),
  subtitle: ({ modified_at }) => getTimeAgoString(modified_at, Date.now(), i18n),
  Content: lazyPart(() => import('./VesselContent')),
  details: 'ais_vessel_details',
  actions: () => ACTIONS,
};

const movingVessel: ChartItem = {
  ...stillVessel,
  kind: MiniInspectorSelectionType.VesselMoving,
  types: { [VESSEL_TYPES.VESSEL]: Kind.VESSEL_MOVING },
  features: { [Kind.VESSEL_MOVING]: VESSEL_TYPES.VESSEL },
  fits: ({ speed }) => speed !== undefined && speed > RADAR_STILL_SPEED_THRESHOLD,
  mark: ({ heading }) => ({ picture: boatRadarMoving, heading: isNumeric(heading) ? heading : 0 }),
};

/** Other users of the application, and ships that send AIS. */
export const vesselChartItems = [movingVessel, stillVessel];
