import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { isBrivelApp, isDovrakApp } from '@/core/config/edition';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { PaperInput, PaperText, type ThemeProp, withTheme } from '@/ui/paper';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { SocialButton } from './controls/SocialButton';
import { OrvaneSignupTestIds as testIds } from './signupTestIds';
import { stepStyles } from './stepStyles';

interface Props {
  email: string;
  placeholder: string;
  /** Somebody wants to type an address. */
  onEmail: () => void;
  onApple: () => void;
  onFacebook: () => void;
}

/** What the edition invites to. */
const getEntryFormTitle = () => {
  if (isBrivelApp()) return t('uber_auth_start_fishing');
  return t(isDovrakApp() ? 'uber_auth_start_sailing' : 'uber_auth_start_boating');
};

/** The ways in, side by side. */
export const SocialStep = withTheme(function SocialStep({
  theme: { colors },
  email,
  placeholder,
  onEmail,
  onApple,
  onFacebook,
}: Props & ThemeProp) {
  const field = useRef<FieldHandle>(null);
  return (
    <View style={styles.step}>
      <PaperText role="heading" style={stepStyles.title}>
        {getEntryFormTitle()}
      </PaperText>
      <PaperInput
        ref={field}
        label={t('uber_auth_enter_email')}
        placeholder={placeholder}
        autoCapitalize="none"
        keyboardType="email-address"
        value={email}
        hideHelperText
        style={stepStyles.field}
        testID={testIds.EMAIL_INPUT}
        onFocus={() => {
          field.current?.blur();
          onEmail();
        }}
      />
      <PaperText style={[styles.or, { color: colors.textSecondary }]}>{t('or')}</PaperText>
      {platform().device.os === 'ios' ? (
        <SocialButton
          backgroundColor={colors.black}
          iconName="apple"
          iconTop={-2}
          iconLeft={14}
          label={t('quarn_connect_with_apple')}
          textLeftPadding={55}
          testID={testIds.APPLE_ID_BUTTON}
          onPress={onApple}
        />
      ) : null}
      <SocialButton
        backgroundColor={colors.facebookBlue}
        iconName="facebook"
        iconSize={26}
        label={t('quarn_connect_with_facebook')}
        fontSize={16}
        testID={testIds.FACEBOOK_BUTTON}
        onPress={onFacebook}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  step: { paddingTop: 20 },
  or: { marginBottom: 20, textAlign: 'center' },
});
