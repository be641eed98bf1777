import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { useAppDispatch } from '@/core/store/hooks';
import { OrvaneSearch } from './OrvaneSearch';
import { setInitialCoordinatesSearchState } from './searchedCoordinates';
import { goBackAndDismissKeyboard, onTextChange, selectResult, showExtendedHistory } from './searchFlows';
import { getSearchResultsWithActiveCamera } from './searchResults';
import * as search from './searchState';

/** Finds by its name whatever can be shown on the chart. */
const SearchMainScreen = () => {
  const dispatch = useAppDispatch();
  return (
    <OrvaneSearch
      text={useSelector(search.getSearchedText)}
      results={useSelector(getSearchResultsWithActiveCamera)}
      isLoading={useSelector(search.getSearchIsLoading)}
      hasFailed={useSelector(search.getHasSearchFailed)}
      isOnline={useSelector(getIsInternetReachable)}
      history={useSelector(search.getHistory)}
      showExtendedHistory={useSelector(search.getIsShowExtendedHistory)}
      onBackPress={() => dispatch(goBackAndDismissKeyboard())}
      onTextChange={(text) => dispatch(onTextChange(text))}
      onClearPress={() => dispatch(search.onTextClear())}
      onResultPress={(result) => dispatch(selectResult(result))}
      onMoreHistoryPress={() => dispatch(showExtendedHistory())}
      onClearHistoryPress={() => dispatch(search.clearHistory())}
      onCoordinatesSearchPress={(...pair) => dispatch(setInitialCoordinatesSearchState(...pair))}
    />
  );
};
export default SearchMainScreen;
