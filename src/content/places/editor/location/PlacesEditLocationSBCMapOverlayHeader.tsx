/*
 * Heads the chart while a position is typed in as coordinates, with a way back and a button that
 * takes the position. Both dispatch thunks of locationModes and hand on whether the user came from
 * the list of places.
 */
import { useSelector } from 'react-redux';
import { CoordinatesHeader } from '@/chart/coordinateSearch/CoordinatesHeader';
import { getAreSearchedCoordinatesComplete } from '@/chart/coordinateSearch/searchByCoordinatesState';
import { getMapOverlayParams } from '@/chart/modes/overlayState';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, ButtonSize, GorlinButton } from '@/design';
import { t } from '@/i18n/texts';
import { OrvanePlacesEdit } from '@/ui/testIds/places';
import { navigateToPlaceEditLocationAndResetSBC, updateEditPlaceCoordinatesBySBC } from './locationModes';

export const PlacesEditLocationSBCMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  // The thunk behind the button returns silently while a coordinate is undefined, so the button
  // waits for both.
  const isComplete = useSelector(getAreSearchedCoordinatesComplete);
  // The comparison turns an absent flag into false.
  const isFromList = useSelector(getMapOverlayParams).isRefListScreen === true;
  return (
    <CoordinatesHeader
      onBack={() => dispatch(navigateToPlaceEditLocationAndResetSBC(isFromList))}
      backTestID={OrvanePlacesEdit.BACK_BUTTON_CHANGE_COORDINATES}
    >
      <GorlinButton
        text={t('done')}
        size={ButtonSize.Small}
        color={ButtonColor.UI1}
        disabled={!isComplete}
        onPress={() => dispatch(updateEditPlaceCoordinatesBySBC(isFromList))}
        testID={OrvanePlacesEdit.DONE_BUTTON_CHANGE_COORDINATES}
      />
    </CoordinatesHeader>
  );
};
