import { useCallback, useEffect, useRef, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useBackButton } from '@/core/navigation/useBackButton';
import { validateEmail } from '@/measures/validators';
import { platform } from '@/platform';
import { type ComposedTheme, type ThemedStyles, withThemedStyles } from '@/ui/paper';
import { alpha } from '@/ui/paper/theme/colorTools';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { EmailStep } from './EmailStep';
import type { useSignOn } from './SignedOutScreen';
import { SlidingSheet } from './SlidingSheet';
import { SocialStep } from './SocialStep';
import { OrvaneSignupTestIds, TITLE_LINE_HEIGHT } from './signupParts';
import { VideoBackground } from './VideoBackground';

interface Props {
  signOn: ReturnType<typeof useSignOn>;
  scriptUpdateLabel: string | null;
  /** Of the user whom the phone still remembers. */
  savedUserEmail?: string;
  isTabletMode: boolean;
}

const EXAMPLE_EMAIL = 'name@example.com';

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    full: { flex: 1, cursor: 'auto' },
    content: { width: '100%', maxWidth: 480, alignSelf: 'center' },
    mask: { ...StyleSheet.absoluteFill, zIndex: 1, backgroundColor: alpha(colors.background, 0.3) },
  });

/** Lies over the controls while a sign-in runs, for fingers and for the keyboard. */
const Mask = ({ style }: { style: StyleProp<ViewStyle> }) => {
  const layer = useRef<View>(null);
  useEffect(() => platform().keepFocusWithin(layer.current), []);
  return <View ref={layer} aria-modal style={style} />;
};

/** Where somebody signs in or up: the account service's own pages do the rest. */
export const OrvaneSignupUI = withThemedStyles(createStyles)(function OrvaneSignupUI({
  styles,
  signOn,
  scriptUpdateLabel,
  savedUserEmail = '',
  isTabletMode,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const [step, setStep] = useState<'social' | 'email'>('social');
  const [typed, setTyped] = useState('');
  const [isRefused, setIsRefused] = useState(false);
  const { isBusy } = signOn;
  const { os, hasNotch } = platform().device;
  const email = typed.trim() || savedUserEmail;
  const disabled = isBusy || !validateEmail(email);
  const placeholder = savedUserEmail || EXAMPLE_EMAIL;
  const isFirstStep = step === 'social';
  const goBack = useCallback(() => setStep('social'), []);
  useBackButton(!isFirstStep && !isBusy, goBack);

  const body = (
    <>
      <VideoBackground
        isPlaying={!isBusy}
        scriptUpdateLabel={scriptUpdateLabel}
        testID={OrvaneSignupTestIds.VIDEO_PLAYBACK}
      />
      <SlidingSheet
        customHeight={isFirstStep ? 270 + TITLE_LINE_HEIGHT + (os === 'ios' ? 55 : 0) : undefined}
        inProgress={isBusy}
      >
        {isBusy ? <Mask style={styles.mask} /> : null}
        <View style={styles.content}>
          {isFirstStep ? (
            <SocialStep
              email={typed}
              placeholder={placeholder}
              onEmail={(begun = typed) => {
                setTyped(begun);
                setStep('email');
              }}
              onApple={signOn.submitApple}
              onFacebook={signOn.submitFacebook}
            />
          ) : (
            <>
              <View style={{ height: hasNotch() ? 40 : 20 }} />
              <EmailStep
                email={typed}
                placeholder={placeholder}
                disabled={disabled}
                isRefused={isRefused}
                onChange={(text) => {
                  setTyped(text);
                  setIsRefused(false);
                }}
                onSubmit={() => (disabled ? setIsRefused(!isBusy) : signOn.submitEmail(email))}
                onBack={goBack}
              />
            </>
          )}
        </View>
      </SlidingSheet>
    </>
  );
  return (
    <ScreenWrapper>
      {isTabletMode ? (
        <Pressable accessible={false} tabIndex={-1} style={styles.full} onPress={signOn.release}>
          {body}
        </Pressable>
      ) : (
        body
      )}
    </ScreenWrapper>
  );
});
