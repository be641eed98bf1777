import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PaperText } from '../text/PaperText';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemedStyles, withThemedStyles } from '../theme/withTheme';
import { DimmingTouchable } from '../touch/PaperTouchableOpacity';

interface PaperStepProps {
  stepNumber: number;
  title: string;
  onTitlePress?: () => void;
  isTopStep?: boolean;
  /** Shows the content. */
  isActiveStep?: boolean;
  /** Shows the completion note. */
  isFinishedStep?: boolean;
  completeLabel?: string;
  contentItem?: ReactNode;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    step: { flexDirection: 'row', marginHorizontal: 16 },
    top: { marginTop: 16 },
    rail: { alignItems: 'center', marginRight: 16 },
    circle: {
      width: 30,
      height: 30,
      borderRadius: 15,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.divider,
    },
    activeCircle: { backgroundColor: colors.primary },
    // The background's colour can only be read on the active circle.
    number: { fontSize: 16, color: colors.textSecondary },
    activeNumber: { color: colors.background },
    line: { flex: 1, width: 1, minHeight: 20, marginVertical: 5, backgroundColor: colors.divider },
    activeLine: { minHeight: 350 },
    body: { flex: 1 },
    header: { minHeight: 30, justifyContent: 'center' },
    title: { fontSize: 16 },
    note: { fontSize: 13, color: colors.textSecondary },
  });

/** One step of several that follow each other from top to bottom. */
export const PaperStep = withThemedStyles(createStyles)(function PaperStep({
  styles,
  stepNumber,
  title,
  onTitlePress,
  isTopStep = false,
  isActiveStep = false,
  isFinishedStep = false,
  completeLabel,
  contentItem,
}: PaperStepProps & ThemedStyles<ReturnType<typeof createStyles>>) {
  return (
    <View style={[styles.step, isTopStep && styles.top]}>
      <View style={styles.rail}>
        <View style={[styles.circle, isActiveStep && styles.activeCircle]}>
          <PaperText style={[styles.number, isActiveStep && styles.activeNumber]}>{stepNumber}</PaperText>
        </View>
        <View style={[styles.line, isActiveStep && styles.activeLine]} />
      </View>
      <View style={styles.body}>
        <DimmingTouchable style={styles.header} onPress={onTitlePress}>
          <PaperText style={styles.title}>{title}</PaperText>
        </DimmingTouchable>
        {isFinishedStep ? <PaperText style={styles.note}>{completeLabel}</PaperText> : null}
        {isActiveStep ? contentItem : null}
      </View>
    </View>
  );
});
