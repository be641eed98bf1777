import { useCallback } from 'react';
import { useBackButton } from '@/core/navigation/useBackButton';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { useComposedTheme } from '@/ui/paper/theme/composedTheme';
import { setPublicPlaceInitStateAndGoBack } from './contributePlace';
import { OrvanePublicPlacesContributeSuccess as ids } from './contributionTestIds';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

/** Thanks for the place. From here the back button leads to the map, not to the place that has been sent. */
const PublicPlacesContributeSuccessScreen = () => {
  const dispatch = useAppDispatch();
  const { colors } = useComposedTheme();
  const leave = useCallback(() => dispatch(setPublicPlaceInitStateAndGoBack()), [dispatch]);
  useStepHeader(t('public_place_contribution_title'), {
    label: t('done'),
    onPress: leave,
    testID: ids.SUCCESS_CHECK_BUTTON,
  });
  useBackButton(true, leave);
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
