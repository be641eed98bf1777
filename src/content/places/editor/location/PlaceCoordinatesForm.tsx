/*
 * Connects the coordinate search inputs to the place editor. Typed values go into the search state
 * first, and reach the edited place only when the selection is confirmed and
 * updateEditPlaceCoordinatesBySBC is dispatched.
 */
import { useSelector } from 'react-redux';
import { SearchByCoordinates } from '@/chart/coordinateSearch/SearchByCoordinates';
import {
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
  setLatitudeInputStateAndActivateSBC,
  setLongitudeInputStateAndActivateSBC,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { updateEditPlaceCoordinatesBySBC } from './locationModes';

/** Types the position of the place that is being edited. */
export const PlaceCoordinatesForm = () => {
  const dispatch = useAppDispatch();
  // Strict comparison turns a missing parameter into false.
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  // The selector hooks sit inside the props, so this element must stay unconditional to keep their
  // order the same in each render.
  return (
    <SearchByCoordinates
      coordinatesUnitSetting={useSelector(getCoordinatesUnitSetting)}
      selectedSbCType={useSelector(getSbCSelectedType)}
      searchLocationLatAndLong={useSelector(getSearchedCoordinatesLatAndLong)}
      setLatitudeState={(...typed) => dispatch(setLatitudeInputStateAndActivateSBC(...typed))}
      setLongitudeState={(...typed) => dispatch(setLongitudeInputStateAndActivateSBC(...typed))}
      onCoordinatesSelectPress={() => dispatch(updateEditPlaceCoordinatesBySBC(isFromList))}
    />
  );
};
