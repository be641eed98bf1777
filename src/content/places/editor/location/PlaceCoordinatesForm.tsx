import { useSelector } from 'react-redux';
import {
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
} from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { SearchByCoordinates } from '../../coordinateEntry/SearchByCoordinates';
import {
  setLatitudeInputStateAndActivateSBC,
  setLongitudeInputStateAndActivateSBC,
  updateEditPlaceCoordinatesBySBC,
} from './locationModes';

/** Types the position of the place that is being edited. */
export const PlaceCoordinatesForm = () => {
  const dispatch = useAppDispatch();
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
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
