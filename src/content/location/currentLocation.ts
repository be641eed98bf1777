import type { RootState } from '@/app/store/types';
import { getRawMapCameraCenter } from '@/map/model/mapSelectors';
import type { Position } from '@/map/selection/selectedItem';
import { getSelectedPoint } from '@/map/selection/selectionSelectors';
import { getValidLocation } from './locationState';

/** Where the user is thought to be: at what is selected, else on the boat, else where the map looks. */
export const getCurrentLocation = (state: RootState, ignoreSelection = false): Position =>
  (ignoreSelection ? undefined : getSelectedPoint(state)) ??
  getValidLocation(state) ??
  getRawMapCameraCenter(state);
