import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/app/store/hooks';
import { t } from '@/app/texts';
import { getAreSearchedCoordinatesComplete } from '@/content/search/searchByCoordinatesState';
import { ButtonColor, ButtonSize, GorlinButton } from '@/design';
import { getMapOverlayParams } from '@/map/overlay/overlayState';
import { OrvanePlacesEdit } from '@/ui/testIds/places';
import { CoordinatesHeader } from '../../coordinateEntry/CoordinatesHeader';
import { navigateToPlaceEditLocationAndResetSBC, updateEditPlaceCoordinatesBySBC } from './locationModes';

export const PlacesEditLocationSBCMapOverlayHeader = () => {
  const dispatch = useAppDispatch();
  const isComplete = useSelector(getAreSearchedCoordinatesComplete);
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
