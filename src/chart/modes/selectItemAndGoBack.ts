import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import type { SelectedItem } from '../selection/selectedItem';
import { selectItemAndResetBottomSheet } from './overlayActions';

/** Milliseconds until the map screen stands. */
const OPENING = 100;

/** Shows an item of a list on the map. */
export const selectItemAndGoBack =
  (item: SelectedItem): AppThunk =>
  (dispatch) => {
    navigationUtils.navigate('MapWrapperScreen');
    setTimeout(() => dispatch(selectItemAndResetBottomSheet(item)), OPENING);
  };
