import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useLayoutEffect } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PUBLIC_PLACE_CONTRIBUTE_STEPS } from '@/core/config';
import {
  ButtonMode,
  ButtonSize,
  GorlinHeader,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';

// What the steps of adding a public place have in common.

interface Tick {
  label: string;
  onPress: () => void;
  testID?: string;
}

/** Names the step, with a way back and perhaps one on. */
export const useStepHeader = (title: string, tick?: Tick) => {
  const navigation = useNavigation();
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader
          title={title}
          backAction={navigation.goBack}
          extraActions={
            tick ? (
              <GorlinIconButton
                onPress={tick.onPress}
                testID={tick.testID}
                iconName={GorlinIcons.Tick}
                mode={ButtonMode.Text}
                size={ButtonSize.Small}
                accessibilityLabel={tick.label}
              />
            ) : undefined
          }
        />
      ),
    });
  });
};

/** Explains a step. */
export const NavilyOverview = ({ text, textStyle }: { text: string; textStyle?: StyleProp<TextStyle> }) => (
  <GorlinText variant={TextVariant.BodyRegular} style={textStyle}>
    {text}
  </GorlinText>
);

/** "Step 3 of 5" */
export const PublicPlacesStepper = ({ currentStep }: { currentStep: number }) => {
  const { surface, on } = useGorlinTheme().theme.gorlinChips.BrandPrincipleDefault;
  return (
    <View style={[styles.stepper, { backgroundColor: surface }]}>
      <GorlinText variant={TextVariant.Label1Bold} color={on}>
        {t('public_place_step', { currentStep, steps: PUBLIC_PLACE_CONTRIBUTE_STEPS })}
      </GorlinText>
    </View>
  );
};

/** The body of a step: above the keyboard, and no wider than one can read. */
export const StepForm = ({ step, children }: { step?: number; children: ReactNode }) => {
  const { bottom } = useSafeAreaInsets();
  return (
    <ScreenWrapper>
      {step ? <PublicPlacesStepper currentStep={step} /> : null}
      <ScrollView
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={[styles.form, { paddingBottom: bottom + 24 }]}
      >
        {children}
      </ScrollView>
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({
  stepper: { alignItems: 'center', padding: 8 },
  form: { width: '100%', maxWidth: 640, alignSelf: 'center', gap: 16, padding: 16 },
});
