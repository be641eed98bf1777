import type { Cases } from '@/core/items/listReducer';
import type { SelectedPhoto } from './selectedItem';
import * as actions from './selectionActions';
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

/** The photos in the editor of a track: those that it had, then those that were picked for it. */
export interface PhotoPicks {
  initialImages: SelectedPhoto[];
  /** Not uploaded yet. */
  selectedImages: SelectedPhoto[];
  /** Both lists as they were before the first removal that can still be taken back. */
  undoImages: SelectedPhoto[];
  undoInitialImages: SelectedPhoto[] | null;
}

export const initialPhotoPicks: PhotoPicks = {
  initialImages: [],
  selectedImages: [],
  undoImages: [],
  undoInitialImages: null,
};

const nothingToUndo = { undoImages: [], undoInitialImages: null };

const select = (state: SelectionState, added: SelectedPhoto[]): SelectionState => ({
  ...state,
  item: state.item && { ...state.item },
  selectedImages: [...state.selectedImages, ...added],
  // A photo picked after a removal stays when the removal is taken back.
  undoImages: state.undoInitialImages ? [...state.undoImages, ...added] : state.undoImages,
});

const unselect = (state: SelectionState, index: number): SelectionState => {
  const { initialImages, selectedImages, undoImages, undoInitialImages } = state;
  const isFirstRemoval = undoInitialImages === null;
  return {
    ...state,
    initialImages: initialImages.filter((_, position) => position !== index),
    selectedImages: selectedImages.filter((_, position) => position !== index - initialImages.length),
    undoImages: isFirstRemoval ? selectedImages : undoImages,
    undoInitialImages: isFirstRemoval ? initialImages : undoInitialImages,
  };
};

const undo = (state: SelectionState): SelectionState =>
  state.undoInitialImages === null
    ? state
    : {
        ...state,
        item: state.item && { ...state.item },
        initialImages: state.undoInitialImages,
        selectedImages: state.undoImages,
        ...nothingToUndo,
      };

const restore = (state: SelectionState): SelectionState => ({
  ...state,
  initialImages: state.item?.images ?? [],
});

export const describePhotoPicks = (on: Cases<SelectionState>) => {
  on(actions.selectTrackImages, (state, { payload }) => select(state, payload.selectedImages));
  on(actions.unselectTrackImage, (state, { payload }) => unselect(state, payload.index));
  on(actions.undoUnselectTrackImage, undo);
  on(actions.clearUndo, (state) => ({ ...state, ...nothingToUndo }));
  on(actions.clearImagesSelection, (state) => ({ ...state, selectedImages: [], ...nothingToUndo }));
  on(actions.restoreInitialImages, restore);
  on(actions.resetInitialImages, restore);
};
