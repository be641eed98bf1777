import { getValidLocation } from '@/core/location/locationState';
import type { RootState } from '@/core/store/types';
import type { Position } from '@/measures/geodesy';
import { getSelectedPoint } from '../selection/selectionSelectors';
import { getRawMapCameraCenter } from './mapSelectors';

/** Where the user is thought to be: at what is selected, else on the boat, else where the map looks. */
export const getCurrentLocation = (state: RootState, ignoreSelection = false): Position =>
  (ignoreSelection ? undefined : getSelectedPoint(state)) ??
  getValidLocation(state) ??
  getRawMapCameraCenter(state);
