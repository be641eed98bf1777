import type { RootState } from '@/app/store/types';
import { getRawMapCameraCenter } from '@/map/model/mapSelectors';
import type { Position } from '@/map/selection/selectedItem';
import { getSelectedItem } from '@/map/selection/selectionSelectors';
import { getValidLocation } from './locationState';

const getSelectedPoint = (state: RootState): Position | undefined => {
  const geometry = getSelectedItem(state)?.geometry;
  return geometry?.type === 'Point' ? geometry.coordinates : undefined;
};

/** Where the user is thought to be: at what is selected, else on the boat, else where the map looks. */
export const getCurrentLocation = (state: RootState, ignoreSelection = false): Position =>
  (ignoreSelection ? undefined : getSelectedPoint(state)) ??
  getValidLocation(state) ??
  getRawMapCameraCenter(state);
