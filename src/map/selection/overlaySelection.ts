import type { AppThunk } from '@/app/store/types';
import type { Position } from './selectedItem';
import { selectItemRequest } from './selectionActions';

/** Selects a new, unsaved point, as a long press there would. */
export const selectNewItemAndResetBottomSheet =
  (_title: string, coordinates: Position, _zoom: number, _toMiddle = true): AppThunk =>
  (dispatch) => {
    dispatch(selectItemRequest(coordinates, true, []));
  };
