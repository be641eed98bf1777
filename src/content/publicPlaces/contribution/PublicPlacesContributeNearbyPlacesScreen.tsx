import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinDivider } from '@/design';
import { t } from '@/i18n/texts';
import { PublicPlacesList } from '../../search/cards/PublicPlacesList';
import {
  selectProcessedNearbyPublicPlaces,
  selectProcessedNearbyPublicPlacesLoading,
} from '../nearby/nearbyState';
import { goToEditCategory } from './contributePlace';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

/** Shows what there is already where the new place lies: one of them may be the same. */
const PublicPlacesContributeNearbyPlacesScreen = () => {
  const dispatch = useAppDispatch();
  useStepHeader(t('public_place_review_nearby_title'), {
    label: t('next'),
    onPress: () => dispatch(goToEditCategory()),
  });
  return (
    <StepForm>
      <NavilyOverview text={t('public_place_review_nearby_overview')} />
      <GorlinDivider />
      <PublicPlacesList
        disabled
        places={useSelector(selectProcessedNearbyPublicPlaces)}
        isLoading={useSelector(selectProcessedNearbyPublicPlacesLoading)}
      />
    </StepForm>
  );
};
export default PublicPlacesContributeNearbyPlacesScreen;
