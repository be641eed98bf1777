/*
 * Connects the coordinate form to the store. Selectors supply the unit, the selected type and the
 * current position; typing in either half is dispatched back, and the form is drawn again from the
 * changed state.
 */
import { useSelector } from 'react-redux';
import { SearchByCoordinates } from '@/chart/coordinateSearch/SearchByCoordinates';
import {
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
  setLatitudeInputState,
  setLongitudeInputState,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { submitSearchedCoordinates } from './searchedCoordinates';

/** Types a position to go to. */
export const SearchCoordinatesForm = () => {
  const dispatch = useAppDispatch();
  // The selectors are hooks although they stand among the props, so none of them may be moved
  // behind a condition. Submitting passes no position, as the typed one is already in the store.
  return (
    <SearchByCoordinates
      coordinatesUnitSetting={useSelector(getCoordinatesUnitSetting)}
      selectedSbCType={useSelector(getSbCSelectedType)}
      searchLocationLatAndLong={useSelector(getSearchedCoordinatesLatAndLong)}
      setLatitudeState={(...typed) => dispatch(setLatitudeInputState(...typed))}
      setLongitudeState={(...typed) => dispatch(setLongitudeInputState(...typed))}
      onCoordinatesSelectPress={() => dispatch(submitSearchedCoordinates())}
    />
  );
};
