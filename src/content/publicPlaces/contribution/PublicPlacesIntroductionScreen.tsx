import { useState } from 'react';
import { useSelector } from 'react-redux';
import { MAX_INTRODUCTION_LENGTH } from '@/core/config';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonTextShape, GorlinButton, Input } from '@/design';
import { t } from '@/i18n/texts';
import { useFocusSoon } from '@/ui/screens/useFocusSoon';
import { isIntroValid, isPhoneValid, isWebsiteValid } from '../contributedPlace';
import { availableMetaForCategory } from '../publicPlaceFields';
import { setPublicPlaceMetaAndGoToSummary } from './contributePlace';
import {
  getNewPlaceCategory,
  getNewPlaceDescription,
  getNewPlacePhone,
  getNewPlaceWebsite,
} from './contributionState';
import { PublicPlaceIntroduction as ids } from './contributionTestIds';
import { NavilyOverview, StepForm, useStepHeader } from './formParts';

/** Tells others what to expect, and how to reach whoever runs the place. */
const PublicPlacesIntroductionScreen = () => {
  const dispatch = useAppDispatch();
  const hasContact = availableMetaForCategory(useSelector(getNewPlaceCategory)?.category_id);
  const [introduction, setIntroduction] = useState(useSelector(getNewPlaceDescription));
  const [phone, setPhone] = useState(useSelector(getNewPlacePhone));
  const [website, setWebsite] = useState(useSelector(getNewPlaceWebsite));
  const field = useFocusSoon();
  useStepHeader(t('introduction'));
  const next = () => {
    if (isIntroValid(introduction) && isPhoneValid(phone) && isWebsiteValid(website)) {
      dispatch(setPublicPlaceMetaAndGoToSummary(introduction, phone, website));
    }
  };
  const error = (isValid: boolean, text: string) => ({
    hasError: !isValid,
    helperText: isValid ? undefined : text,
  });
  return (
    <StepForm step={4}>
      <NavilyOverview text={t('public_place_introduction_overview')} />
      <Input
        ref={field}
        multiline
        title={t('public_place_introduction_placeholder')}
        value={introduction}
        maxLength={MAX_INTRODUCTION_LENGTH}
        onChangeText={setIntroduction}
        {...error(isIntroValid(introduction), t('public_place_introduction_input_error'))}
      />
      {hasContact ? (
        <>
          <Input
            title={t('public_place_phone_placeholder')}
            value={phone}
            keyboardType="phone-pad"
            onChangeText={setPhone}
            {...error(isPhoneValid(phone), t('public_place_phone_input_error'))}
          />
          <Input
            title={t('public_place_website_placeholder')}
            value={website}
            keyboardType="url"
            autoCapitalize="none"
            autoCorrect={false}
            onChangeText={setWebsite}
            {...error(isWebsiteValid(website), t('public_place_website_input_error'))}
          />
        </>
      ) : null}
      <GorlinButton
        text={t(introduction || phone || website ? 'next' : 'skip')}
        shape={ButtonTextShape.Lozenge}
        onPress={next}
        testID={ids.NEXT_SKIP_BUTTON}
      />
    </StepForm>
  );
};
export default PublicPlacesIntroductionScreen;
