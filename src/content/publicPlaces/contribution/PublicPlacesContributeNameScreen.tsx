import { useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, Input } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { validatePublicPlaceName } from '@/measures/validators';
import { useFocusSoon } from '@/ui/screens/useFocusSoon';
import { setPublicPlaceNameAndGoToEditLocation } from './contributePlace';
import { getNewPlaceName } from './contributionState';
import { PublicPlaceContributeName as ids } from './contributionTestIds';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

/** Begins a public place by its name. */
const PublicPlacesContributeNameScreen = () => {
  const dispatch = useAppDispatch();
  const [name, setName] = useState(useSelector(getNewPlaceName));
  const [problem, setProblem] = useState<string>();
  const field = useFocusSoon();
  useStepHeader(t('public_place_contribution_title'));
  const next = () => {
    const { isValid, error } = validatePublicPlaceName(name, i18n);
    setProblem(error);
    if (isValid) {
      dispatch(setPublicPlaceNameAndGoToEditLocation(name));
    }
  };
  return (
    <StepForm step={1}>
      <NavilyOverview text={t('public_place_contribution_overview')} />
      <Input
        ref={field}
        title={t('enter_name')}
        value={name}
        autoCorrect={false}
        autoCapitalize="words"
        returnKeyType="next"
        hasError={problem !== undefined}
        helperText={problem}
        onChangeText={setName}
        onSubmitEditing={next}
        testID={ids.PLACES_NAME_INPUT}
      />
      <GorlinButton
        text={t('next')}
        shape={ButtonTextShape.Lozenge}
        onPress={next}
        testID={ids.NEXT_BUTTON}
      />
    </StepForm>
  );
};
export default PublicPlacesContributeNameScreen;
