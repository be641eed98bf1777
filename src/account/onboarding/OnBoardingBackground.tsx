import type { ReactNode } from 'react';
import { Dimensions, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isDovrakApp } from '@/core/config/edition';
import { ButtonColor, ButtonTextShape, GorlinTextButton, useGorlinTheme } from '@/design';
import { AppLogo } from '@/ui/brand/AppLogo';
import { withPreventMultiClick } from '@/ui/paper';
import { SeaScene } from '../scene/SeaScene';

interface Props {
  /** A picture of the sea at night, with everything on it in white. */
  useImage: boolean;
  useScrollView: boolean;
  children: ReactNode;
}

/** Too low for a step, whichever way the device is turned. */
export const IS_LOW_WINDOW = Dimensions.get('window').height < 600;

/** What the steps of the onboarding stand on, under the application's name. */
export const OnBoardingBackground = ({ useImage, useScrollView, children }: Props) => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { top, bottom, left, right } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const insets = {
    paddingTop: top + 32,
    paddingBottom: bottom + 24,
    paddingLeft: left,
    paddingRight: right,
  };
  const content = (
    <>
      <AppLogo size="large" negative={useImage} style={styles.logo} />
      {children}
    </>
  );
  return (
    <View style={[styles.full, { backgroundColor: Background.surface }]}>
      {useImage ? (
        <SeaScene
          daytime="night"
          // On a low screen the moon and the sails would stand behind the words.
          seaDepth={(IS_LOW_WINDOW ? 0.18 : 0.3) * height}
          style={StyleSheet.absoluteFill}
        />
      ) : null}
      {useScrollView ? (
        <ScrollView contentContainerStyle={[styles.scrolled, insets]}>{content}</ScrollView>
      ) : (
        <View style={[styles.full, insets]}>{content}</View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  full: { flex: 1 },
  scrolled: { flexGrow: 1 },
  logo: { alignSelf: 'center', marginBottom: 24 },
});

interface ButtonProps {
  text: string;
  onPress: () => void;
}

/** The one way on from a step. */
export const OnboardingButton = withPreventMultiClick(function OnboardingButton({
  text,
  onPress,
}: ButtonProps) {
  return (
    <GorlinTextButton
      text={text}
      shape={ButtonTextShape.Lozenge}
      color={isDovrakApp() ? ButtonColor.Positive : ButtonColor.BrandPrinciple}
      containerStyle={buttonStyles.button}
      onPress={onPress}
    />
  );
});

const buttonStyles = StyleSheet.create({
  button: { alignSelf: 'center', width: '100%', maxWidth: 320, marginTop: 16 },
});
