import { Fragment } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { ButtonList } from '@/ui/guide/ButtonList';
import type { GuideButton } from '@/ui/guide/guideButton';
import { type ComposedTheme, PaperIcon, PaperText, type ThemedStyles, withThemedStyles } from '@/ui/paper';

interface Props {
  /** Where the steps are to be done. */
  hint?: string;
  steps: readonly ({ description: string } | { buttons: readonly GuideButton[] })[];
  style?: StyleProp<ViewStyle>;
}

const createStyles = ({ dark, roundness, colors }: ComposedTheme) =>
  StyleSheet.create({
    list: { width: '100%', alignItems: 'center', gap: 4 },
    hint: { marginBottom: 4, color: colors.textSecondary },
    step: {
      width: '100%',
      padding: 12,
      borderRadius: roundness,
      backgroundColor: colors.surface,
      ...(dark && { borderWidth: 1, borderColor: colors.border }),
    },
    text: { fontSize: 16, textAlign: 'center' },
    buttons: { width: '100%' },
  });

/** What to do by hand, one thing after the other. */
export const MfdManualConnectionInstructionsWithoutSSIDAndPassword = withThemedStyles(createStyles)(
  function MfdManualConnectionInstructions({
    theme: { colors },
    styles,
    hint,
    steps,
    style,
  }: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
    return (
      <View style={[styles.list, style]}>
        {hint ? <PaperText style={styles.hint}>{hint}</PaperText> : null}
        {steps.map((step, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: the steps of a guide stay where they are.
          <Fragment key={index}>
            {index > 0 ? <PaperIcon name="arrow-down" size={24} color={colors.primary} /> : null}
            {'description' in step ? (
              <View style={styles.step}>
                <PaperText style={styles.text}>{step.description}</PaperText>
              </View>
            ) : (
              <ButtonList buttons={step.buttons} containerStyle={styles.buttons} />
            )}
          </Fragment>
        ))}
      </View>
    );
  },
);
