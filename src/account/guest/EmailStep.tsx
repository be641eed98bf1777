import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { IS_TEST_BUILD } from '@/core/config/buildSettings';
import { turnOnSegmentEvents } from '@/core/telemetry/eventLog';
import { t } from '@/i18n/texts';
import {
  PaperIconButton,
  PaperInput,
  PaperText,
  PaperTextNavigationButton,
  type ThemeProp,
  withTheme,
} from '@/ui/paper';
import type { FieldHandle } from '@/ui/paper/input/PaperPureInput';
import { NextWithAction } from './controls/NextWithAction';
import { OrvaneSignupTestIds as testIds } from './signupTestIds';
import { stepStyles } from './stepStyles';

interface Props {
  email: string;
  placeholder: string;
  /** There is no address yet that could be submitted. */
  disabled: boolean;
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
          placeholder={placeholder}
          autoCapitalize="none"
          autoComplete="email"
          keyboardType="email-address"
          disableFullscreenUI
          style={stepStyles.field}
          value={email}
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
