/*
 * Connects the text search to the store. A hook supplies the text, results and history, and the
 * handlers set here dispatch what follows a pick, a category or the submit key.
 */
import { useAppDispatch } from '@/core/store/hooks';
import { handleSearchSubmitByKeyboard, setCategoryAndGetSearchResults } from './category/categorySearch';
import { OrvaneSearch } from './OrvaneSearch';
import { setInitialCoordinatesSearchState } from './searchedCoordinates';
import { selectResult } from './searchFlows';
import { useTextSearch } from './useTextSearch';

/** Finds by its name whatever can be shown on the chart. */
const SearchMainScreen = () => {
  const dispatch = useAppDispatch();
  // The coordinates handler gets no arguments from the header row and two numbers when typed text
  // was read as a position.
  return (
    <OrvaneSearch
      {...useTextSearch()}
      onResultPress={(result) => dispatch(selectResult(result))}
      onCoordinatesSearchPress={(...pair) => dispatch(setInitialCoordinatesSearchState(...pair))}
      onCategoryPress={(category) => dispatch(setCategoryAndGetSearchResults(category))}
      onKeyboardSubmit={(text) => dispatch(handleSearchSubmitByKeyboard(text))}
    />
  );
};
export default SearchMainScreen;
