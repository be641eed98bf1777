import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { isBrivelApp, isDovrakApp } from '@/core/config/edition';
import { opensBy } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import {
  PaperIcon,
  PaperInput,
  PaperText,
  PaperTouchableOpacity,
  type ThemeProp,
  withTheme,
} from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { stepStyles, OrvaneSignupTestIds as testIds } from './signupParts';

interface ButtonProps {
  backgroundColor: string;
  iconName: CommunityIconName;
  iconSize?: number;
  iconTop?: number;
  iconLeft?: number;
  label: string;
  textLeftPadding?: number;
  fontSize?: number;
  onPress: () => void;
  testID?: string;
}

const HEIGHT = 39;

/** A way in through somebody else's account, in their colours. */
export const SocialButton = withTheme(function SocialButton({
  theme: {
    colors: { white },
  },
  backgroundColor,
  iconName,
  iconSize = 20,
  iconTop = 0,
  iconLeft = 12,
  label,
  textLeftPadding = 46,
  fontSize = 17,
  onPress,
  testID,
}: ButtonProps & ThemeProp) {
  const place = { top: (HEIGHT - iconSize) / 2 + iconTop, left: iconLeft };
  return (
    <PaperTouchableOpacity
      style={[buttonStyles.button, { backgroundColor }]}
      accessibilityLabel={label}
      onPress={onPress}
    >
      <PaperIcon name={iconName} size={iconSize} color={white} style={[buttonStyles.icon, place]} />
      <PaperText
        numberOfLines={1}
        style={[buttonStyles.label, { fontSize, color: white, paddingLeft: textLeftPadding }]}
        testID={testID}
      >
        {label}
      </PaperText>
    </PaperTouchableOpacity>
  );
});

const buttonStyles = StyleSheet.create({
  button: { alignSelf: 'center', width: 243, height: HEIGHT, marginBottom: 16, borderRadius: 5 },
  icon: { position: 'absolute' },
  label: { lineHeight: HEIGHT },
});

interface Props {
  email: string;
  placeholder: string;
  /** Somebody wants to type an address, or has begun to. */
  onEmail: (typed?: string) => void;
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
        onChangeText={onEmail}
        {...opensBy(() => {
          field.current?.blur();
          onEmail();
        })}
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
