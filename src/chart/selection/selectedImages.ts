import type { SelectedPhoto } from './selectedItem';
import type { SelectionState } from './selectionState';

/** Answers come late: what they bring belongs to the item that they name, which may no longer be selected. */
export const isSelected = ({ item }: SelectionState, id: string | undefined): boolean =>
  id !== undefined && item?._id === id;

/** Changes the photos of the selected item, if it is the one that is meant. */
export const withImages = (
  state: SelectionState,
  id: string | undefined,
  change: (images: SelectedPhoto[] | undefined) => SelectedPhoto[] | undefined,
): SelectionState =>
  isSelected(state, id) ? { ...state, item: { ...state.item, images: change(state.item?.images) } } : state;
