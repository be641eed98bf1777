import { useEffect, useRef } from 'react';
import { Platform, StyleSheet, View } from 'react-native';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { turnOnSegmentEvents } from '@/core/telemetry/eventLog';
import { t } from '@/i18n/texts';
import {
  PaperIcon,
  PaperIconButton,
  PaperInput,
  PaperText,
  PaperTextNavigationButton,
  PaperTouchableOpacity,
  type ThemeProp,
  withTheme,
} from '@/ui/paper';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { stepStyles, OrvaneSignupTestIds as testIds } from './signupParts';

interface NextProps {
  nextDisabled?: boolean;
  nextOnPress: () => void;
  /** On the other side. */
  actionLabel?: string;
  actionOnPress?: () => void;
  testID?: string;
}

const SIZE = 60;

/** Leads on to the next step. */
export const NextWithAction = withTheme(function NextWithAction({
  theme: { colors },
  nextDisabled = false,
  nextOnPress,
  actionLabel,
  actionOnPress,
  testID,
}: NextProps & ThemeProp) {
  return (
    <View style={nextStyles.row} testID={testID}>
      <PaperText style={[nextStyles.action, { color: colors.accentDark }]} onPress={actionOnPress}>
        {actionLabel}
      </PaperText>
      <PaperTouchableOpacity
        accessibilityLabel={t('next')}
        disabled={nextDisabled}
        style={[nextStyles.next, { backgroundColor: colors.accent }, nextDisabled && nextStyles.disabled]}
        onPress={nextOnPress}
      >
        <PaperIcon name="chevron-right" size={26} color={colors.white} />
      </PaperTouchableOpacity>
    </View>
  );
});

const nextStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  action: { fontSize: 16 },
  next: {
    alignItems: 'center',
    justifyContent: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
  },
  disabled: { opacity: 0.5 },
});

interface Props {
  email: string;
  placeholder: string;
  /** There is no address yet that could be submitted. */
  disabled: boolean;
  /** Somebody has tried all the same, by the keyboard. */
  isRefused: boolean;
  onChange: (email: string) => void;
  onSubmit: () => void;
  onBack: () => void;
}

const FOCUS_DELAY = 100;
/** Only automated tests see it. */
const EVENT_LOG_SWITCH = 'turnOnSegmentFore2e';

/** Takes the address under which the account service knows the user, or shall know them. */
export const EmailStep = withTheme(function EmailStep({
  theme: { colors },
  email,
  placeholder,
  disabled,
  isRefused,
  onChange,
  onSubmit,
  onBack,
}: Props & ThemeProp) {
  const field = useRef<FieldHandle>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  // Earlier, a phone's keyboard would not open.
  const focusSoon = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => field.current?.focus(), FOCUS_DELAY);
  };

  return (
    <View>
      <PaperIconButton
        iconName="arrow-down"
        color={colors.placeholder}
        accessibilityLabel={t('back')}
        style={styles.back}
        testID={testIds.BACK_BUTTON_DOWN}
        onPress={onBack}
      />
      <PaperText role="heading" style={stepStyles.title}>
        {t('uber_auth_enter_email')}
      </PaperText>
      <View onLayout={focusSoon}>
        <PaperInput
          ref={field}
          accessibilityLabel={t('uber_auth_enter_email')}
          // In a browser somebody may be typing already.
          autoFocus={Platform.OS === 'web'}
          placeholder={placeholder}
          autoCapitalize="none"
          autoComplete="email"
          keyboardType="email-address"
          disableFullscreenUI
          style={stepStyles.field}
          value={email}
          error={isRefused}
          errorLabel={t('invalid_email')}
          testID={testIds.EMAIL_INPUT_REF}
          onChangeText={onChange}
          onSubmitEditing={onSubmit}
        />
      </View>
      <NextWithAction nextDisabled={disabled} nextOnPress={onSubmit} testID={testIds.NEXT_BUTTON} />
      {IS_TEST_BUILD ? (
        <PaperTextNavigationButton
          text={EVENT_LOG_SWITCH}
          color={colors.text}
          testID={testIds.TURN_ON_SEGMENT_EVENT}
          onPress={turnOnSegmentEvents}
        />
      ) : null}
    </View>
  );
});

const styles = StyleSheet.create({ back: { alignSelf: 'flex-start', marginLeft: -10 } });
