import { useSelector } from 'react-redux';
import { getCoordinatesUnitSetting } from '@/app/settings/selectors';
import { useAppDispatch } from '@/app/store/hooks';
import {
  getSbCSelectedType,
  getSearchedCoordinatesLatAndLong,
} from '@/content/search/searchByCoordinatesState';
import { getMapOverlayParams } from '@/map/overlay/overlayState';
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
