import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import type { OrvaneSearchProps } from './OrvaneSearch';
import { goBackAndDismissKeyboard, onTextChange, showExtendedHistory } from './searchFlows';
import { getFilteredHistory, getSearchResults } from './searchResults';
import * as search from './searchState';

/** What every search by text shows and does, but for where a result leads. */
export const useTextSearch = (
  excludedItemTypes?: readonly string[],
): Omit<OrvaneSearchProps, 'onResultPress'> => {
  const dispatch = useAppDispatch();
  return {
    text: useSelector(search.getSearchedText),
    results: useSelector((state: RootState) => getSearchResults(state, excludedItemTypes)),
    isLoading: useSelector(search.getSearchIsLoading),
    hasFailed: useSelector(search.getHasSearchFailed),
    isOnline: useSelector(getIsInternetReachable),
    history: useSelector((state: RootState) => getFilteredHistory(state, excludedItemTypes)),
    showExtendedHistory: useSelector(search.getIsShowExtendedHistory),
    onBackPress: () => dispatch(goBackAndDismissKeyboard()),
    onTextChange: (text) => dispatch(onTextChange(text)),
    onClearPress: () => dispatch(search.onTextClear()),
    onMoreHistoryPress: () => dispatch(showExtendedHistory()),
    onClearHistoryPress: () => dispatch(search.clearHistory()),
  };
};
