import { LOCATION_TYPES } from '@/core/location/locationState';
import { PERSIST_REHYDRATE } from '@/core/persistence/restoreAction';
import { MAP_ACTION_TYPES } from './mapState';

/** For tasks that wait for the boat: any of these may bring the position, or tell that there is none to come. */
export const NEWS_OF_POSITION = [
  LOCATION_TYPES.ON_LOCATION,
  MAP_ACTION_TYPES.SET_GEOLOCATE,
  PERSIST_REHYDRATE,
];
