import { type RouteProp, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { useSelector } from 'react-redux';
import { getCamera } from '@/chart/camera/camera';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { setLocalMapMetadataForPoint } from '@/chart/depthAtPoint/mapMetadata';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { getNonSelectableFeatures, toMapFeatures } from '@/chart/selection/mapFeatures';
import { getSelectedPoint } from '@/chart/selection/selectionSelectors';
import {
  setPublicPlaceCoordinatesAndGoToNextScreen,
  setPublicPlaceSuggestItemAndGoBack,
} from '@/content/publicPlaces/contribution/contributePlace';
import { getNewPlaceGeometry, getSelectedPlace } from '@/content/publicPlaces/contribution/contributionState';
import { useStepHeader } from '@/content/publicPlaces/contribution/formParts';
import { OrvaneUtilityEditLocation } from '@/content/publicPlaces/contribution/OrvaneUtilityEditLocation';
import { selectProcessedNearbyPublicPlacesLoading } from '@/content/publicPlaces/nearby/nearbyState';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';

type Params = {
  PublicPlacesContributeLocationScreen:
    | { completeNavigateToPublicPlaceSuggestChangeScreen?: boolean }
    | undefined;
};

/** Where the place has been put already, else what is selected on the chart, else where that looks. */
const getFirstPosition = (state: RootState, isNew: boolean): Position => {
  const suggested = getSelectedPlace(state)?.geometry;
  const known = isNew ? getNewPlaceGeometry(state) : suggested?.type === 'Point' ? suggested : undefined;
  return (
    known?.coordinates ?? getSelectedPoint(state) ?? getCamera(state).center ?? getRawMapCameraCenter(state)
  );
};

/** Puts a new public place where it lies, or one that is there already where it lies in truth. */
const PublicPlacesContributeLocationScreen = () => {
  const dispatch = useAppDispatch();
  const { params } = useRoute<RouteProp<Params, 'PublicPlacesContributeLocationScreen'>>();
  const isNew = params?.completeNavigateToPublicPlaceSuggestChangeScreen === true;
  const [first] = useState(useSelector((state: RootState) => getFirstPosition(state, isNew)));
  useStepHeader(t('public_place_update_location'));
  const save = (position: Position, found: FoundFeature[]) => {
    dispatch(setLocalMapMetadataForPoint(getNonSelectableFeatures(toMapFeatures(found)), position));
    dispatch(
      isNew
        ? setPublicPlaceCoordinatesAndGoToNextScreen(position)
        : setPublicPlaceSuggestItemAndGoBack(position),
    );
  };
  return (
    <OrvaneUtilityEditLocation
      initialCoordinates={first}
      styleURL={useSelector(getTelvarStyleURL)}
      isLoading={useSelector(selectProcessedNearbyPublicPlacesLoading)}
      onSave={save}
    >
      <OrvaneMapStyleAdapter />
    </OrvaneUtilityEditLocation>
  );
};
export default PublicPlacesContributeLocationScreen;
