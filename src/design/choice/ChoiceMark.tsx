import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { GorlinHalo } from '../halo/GorlinHalo';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import type { GorlinTheme } from '../theme/themes';

export const MARK_SIZE = 24;

const createStyles = ({ gorlinChips }: GorlinTheme, cornerRadius: number, disabled: boolean) => {
  const { BrandPrincipleActive, UI2Default, UI2Disabled } = gorlinChips;
  const resting = disabled ? UI2Disabled : UI2Default;
  const filled = disabled ? UI2Disabled : BrandPrincipleActive;
  const layer = {
    ...StyleSheet.absoluteFill,
    borderRadius: cornerRadius,
    borderStyle: 'solid',
    borderWidth: 1,
  } as const;
  return StyleSheet.create({
    box: { width: MARK_SIZE, height: MARK_SIZE },
    resting: { ...layer, backgroundColor: resting.surface, borderColor: resting.strokeOn },
    filled: {
      ...layer,
      backgroundColor: filled.surface,
      borderColor: filled.strokeOn,
      alignItems: 'center',
      justifyContent: 'center',
    },
    content: { opacity: disabled ? 0.4 : 1 },
  });
};

interface Props {
  cornerRadius: number;
  /** From 0 for the empty box to 1 for the filled one. */
  filling: SharedValue<number>;
  isPressed: boolean;
  disabled: boolean;
  /** The sign of a filled box. */
  children: ReactNode;
}

/** The box of a choice: an empty one, over it a filled one that shows as far as the choice is made. */
export const ChoiceMark = ({ cornerRadius, filling, isPressed, disabled, children }: Props) => {
  const { theme } = useGorlinTheme();
  const styles = useMemo(() => createStyles(theme, cornerRadius, disabled), [theme, cornerRadius, disabled]);
  const shown = useAnimatedStyle(() => ({ opacity: filling.value }), [filling]);
  return (
    <View style={styles.box}>
      <View style={styles.resting} />
      <Animated.View style={[styles.filled, shown]}>
        <View style={styles.content}>{children}</View>
      </Animated.View>
      <GorlinHalo enabled={isPressed && !disabled} />
    </View>
  );
};
