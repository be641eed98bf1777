import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { devWarn } from '@/core/liveLog/developmentLog';
import {
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  type WithGorlinStylesType,
  withThemedStyles,
} from '@/design';
import { NO_RING } from '@/design/input/inputStyles';
import { useSpoken } from '@/design/notice/useSpoken';
import { markColor } from '@/design/theme/markColor';
import { type TextKey, t } from '@/i18n/texts';
import { delay } from '@/measures/time';

/** Milliseconds in which the user sees what has come of a PIN. */
export const finishedInputTimeout = 1500;

export interface PinResult {
  success: boolean;
  /** Nothing where the unit doesn't tell. */
  remainingAttempts: number | null;
}

interface Props {
  /** The unit takes no PIN now: that is told in place of the boxes. */
  showBlockedScreen: boolean;
  showTimeoutScreen: boolean;
  onFinishInputPin(pin: string): Promise<PinResult>;
  onSuccess?(): void;
  pinCodeMaxLength: number;
}

const createStyles = (theme: GorlinTheme) => {
  const { UI1Default } = theme.gorlinChips;
  return StyleSheet.create({
    content: { alignItems: 'center', gap: 8, width: '100%' },
    title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    line: { minHeight: 24, color: UI1Default.subOn, textAlign: 'center' },
    boxes: { flexDirection: 'row', gap: 12, marginTop: 16 },
    box: {
      width: 52,
      height: 60,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 12,
      borderColor: UI1Default.strokeOn,
    },
    active: { borderWidth: 2, borderColor: UI1Default.on },
    refused: { borderWidth: 2, borderColor: markColor(theme, 'NegativeDefault') },
    // Takes the touches on all boxes, and shows nothing itself. An iPhone gives none to a view without opacity.
    input: { ...StyleSheet.absoluteFill, ...NO_RING, color: 'transparent' },
  });
};
type Styled = WithGorlinStylesType<ReturnType<typeof createStyles>>;

const ResultIcon = ({ success, theme }: { success: boolean } & Pick<Styled, 'theme'>) => (
  <GorlinIcon
    name={success ? GorlinIcons.Success : GorlinIcons.Clear}
    color={markColor(theme, success ? 'PositiveDefault' : 'NegativeDefault')}
  />
);

const Locked = ({ title, advice, theme, styles }: { title: TextKey; advice: TextKey } & Styled) => (
  <View {...useSpoken([t(title), t(advice)])} style={styles.content}>
    <View style={styles.title}>
      <GorlinText variant={TextVariant.Header1}>{t(title)}</GorlinText>
      <ResultIcon success={false} theme={theme} />
    </View>
    <GorlinText style={styles.line}>{t(advice)}</GorlinText>
  </View>
);

const Entry = ({
  onFinishInputPin,
  onSuccess,
  pinCodeMaxLength: length,
  theme,
  styles,
}: Omit<Props, 'showBlockedScreen' | 'showTimeoutScreen'> & Styled) => {
  const [digits, setDigits] = useState('');
  const [result, setResult] = useState<PinResult>();
  /** Told when the user can type again. */
  const [attempts, setAttempts] = useState<number | null>(null);
  const [isFocused, setIsFocused] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const [isUnreachable, setIsUnreachable] = useState(false);
  const isRefused = result?.success === false;

  const test = async (pin: string) => {
    setIsBusy(true);
    setIsUnreachable(false);
    try {
      const outcome = await onFinishInputPin(pin);
      setResult(outcome);
      await delay(finishedInputTimeout);
      if (outcome.success) {
        onSuccess?.();
      } else {
        setDigits('');
        setAttempts(outcome.remainingAttempts);
      }
    } catch (error) {
      devWarn('The PIN could not be tested', error);
      setIsUnreachable(true);
    }
    setIsBusy(false);
  };
  const type = (text: string) => {
    // A PIN that is on its way, or was refused a moment ago, stays as it is.
    if (isBusy) {
      return;
    }
    const typed = text.replaceAll(/\D/g, '').slice(0, length);
    setResult(undefined);
    setDigits(typed);
    if (typed.length === length && typed !== digits) test(typed);
  };
  /** The last digit has sent the PIN already: this is for one that didn't reach the unit. Each one that does may cost a try. */
  const submit = () => {
    if (!isBusy && digits.length === length) test(digits);
  };

  const attemptsLine = attempts ? `${attempts} ${t('attempts_remaining')}` : '';
  const line = isUnreachable ? t('no_connection') : attemptsLine;
  const spoken = useSpoken([line]);
  return (
    <View style={styles.content}>
      <View style={styles.title}>
        <GorlinText variant={TextVariant.Header1}>{t('enter_pin')}</GorlinText>
        {result ? <ResultIcon success={result.success} theme={theme} /> : null}
      </View>
      <GorlinText {...spoken} style={styles.line}>
        {line}
      </GorlinText>
      <View style={styles.boxes}>
        {Array.from({ length }, (_, at) => {
          const isNext = isFocused && at === digits.length;
          return (
            <View
              // biome-ignore lint/suspicious/noArrayIndexKey: a box is nothing but its place.
              key={at}
              aria-hidden
              style={[
                styles.box,
                isNext && styles.active,
                isRefused && digits.length === length && styles.refused,
              ]}
            >
              <GorlinText variant={TextVariant.Display6}>
                {at < digits.length ? '*' : isNext ? '_' : ''}
              </GorlinText>
            </View>
          );
        })}
        <TextInput
          autoFocus
          value={digits}
          keyboardType="number-pad"
          maxLength={length}
          autoComplete="off"
          caretHidden
          selectionColor="transparent"
          accessibilityLabel={t('enter_pin')}
          style={styles.input}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          onChangeText={type}
          onSubmitEditing={submit}
        />
      </View>
    </View>
  );
};

/** Takes a PIN digit by digit, and sends it with the last one. */
export const PinInputComponent = withThemedStyles(createStyles)(function PinInputComponent({
  showBlockedScreen,
  showTimeoutScreen,
  ...entry
}: Props & Styled) {
  const { theme, styles } = entry;
  if (showBlockedScreen) {
    return <Locked title="cpu_locked" advice="restart_cpu" theme={theme} styles={styles} />;
  }
  return showTimeoutScreen ? (
    <Locked title="fyrn_unavailable" advice="try_again_5_mins" theme={theme} styles={styles} />
  ) : (
    <Entry {...entry} />
  );
});
