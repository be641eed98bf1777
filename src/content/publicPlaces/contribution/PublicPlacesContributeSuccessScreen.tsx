import { useEffect } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { setPublicPlaceInitStateAndGoBack } from './contributePlace';
import { OrvanePublicPlacesContributeSuccess as ids } from './contributionTestIds';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

/** Thanks for the place. From here the phone's back button leads to the map, not to the place that has been sent. */
const PublicPlacesContributeSuccessScreen = () => {
  const dispatch = useAppDispatch();
  const { colors } = useComposedTheme();
  useStepHeader(t('public_place_contribution_title'), {
    label: t('done'),
    onPress: () => dispatch(setPublicPlaceInitStateAndGoBack()),
    testID: ids.SUCCESS_CHECK_BUTTON,
  });
  useEffect(
    () =>
      platform().backButton.subscribe(() => {
        dispatch(setPublicPlaceInitStateAndGoBack());
        return true;
      }),
    [dispatch],
  );
  return (
    <StepForm>
      <GorlinText role="heading" variant={TextVariant.Display2} color={colors.primary}>
        {t('public_place_successful_contribution_gratitude')}
      </GorlinText>
      <NavilyOverview text={t('public_place_successful_contribution_text')} />
    </StepForm>
  );
};
export default PublicPlacesContributeSuccessScreen;
