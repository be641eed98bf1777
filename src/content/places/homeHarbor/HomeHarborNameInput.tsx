import { useState } from 'react';
import { ButtonSize, GorlinButton, GorlinText, Input, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { validatePublicPlaceName } from '@/measures/validators';
import { SetHomeHarborCheckOutFlow as ids } from './homeHarborTestIds';

export const HomeHarborNameInput = ({ onNext }: { onNext: (name: string) => void }) => {
  const [name, setName] = useState('');
  const [problem, setProblem] = useState<string>();
  const next = () => {
    const { isValid, error } = validatePublicPlaceName(name, i18n);
    setProblem(error);
    if (isValid) {
      onNext(name);
    }
  };
  return (
    <>
      <GorlinText variant={TextVariant.Label1Regular}>{t('enter_public_name_of_home_harbor')}</GorlinText>
      <Input
        value={name}
        placeholder={t('name_of_harbor')}
        autoCorrect={false}
        autoCapitalize="words"
        returnKeyType="next"
        hasError={problem !== undefined}
        helperText={problem}
        onChangeText={setName}
        onSubmitEditing={next}
        testID={ids.NAME_INPUT}
      />
      <GorlinButton text={t('next')} size={ButtonSize.Small} onPress={next} testID={ids.NAME_NEXT_BUTTON} />
    </>
  );
};
