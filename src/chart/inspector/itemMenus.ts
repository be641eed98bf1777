import type { Item } from '@/core/items/item';
import type { AppDispatch, AppThunk, RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { showBottomSheetWithOptions } from '@/ui/dialogs/optionSheet';
import { chartItemOf } from '../selection/knownItems';
import { getSelectedItem } from '../selection/selectionSelectors';

type GenericEntry = readonly [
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

/** Opens the menu of an item from wherever it is listed. */
export const openMoreItemActions =
  (item?: Item | null): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const choices = (item && chartItemOf(item)?.menu?.(item, getState())) ?? [];
    const entries = choices.flatMap((choice): GenericEntry[] => {
      const [label, choose] = choice ?? [];
      return item && label && choose ? [[t(label), () => dispatch(choose(item))]] : [];
    });
    if (entries.length > 0) {
      await dispatch(genericActions([...entries, [t('close')]]));
    }
  };

/** The same for what is selected on the map. */
export const openMoreActions = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  dispatch(openMoreItemActions(getSelectedItem(getState())));
