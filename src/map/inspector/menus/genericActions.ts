import type { AppDispatch, AppThunk, RootState } from '@/core/store/types';
import { showBottomSheetWithOptions } from '@/ui/dialogs/optionSheet';

export type GenericEntry = readonly [
  label: string,
  choose?: (dispatch: AppDispatch, getState: () => RootState) => unknown,
];

/** Lets the user choose what happens. The last entry only closes, unless another one is named. */
export const genericActions =
  (
    entries: readonly GenericEntry[],
    cancelButtonIndex = entries.length - 1,
    title?: string,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const options = entries.map(([label]) => label);
    showBottomSheetWithOptions({ options, cancelButtonIndex, title }, (index) => {
      entries[index]?.[1]?.(dispatch, getState);
    });
  };
