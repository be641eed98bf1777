/*
 * Draws a thumb as a halo, a disc and a ring in one frame. It doesn't get the value, so the memo
 * spares it while a drag only changes its place.
 */
import { memo, useMemo } from 'react';
import { View } from 'react-native';
import { GorlinHalo } from '../halo/GorlinHalo';
import type { GorlinTheme } from '../theme/themes';
import { thumbStyles } from './sliderStyles';

interface Props {
  theme: GorlinTheme;
  isActive: boolean;
  disabled: boolean;
  haloSize: string;
  /** In a slider that is turned: the shadow falls down all the same. */
  isTurned: boolean;
}

export const Thumb = memo(function Thumb({ theme, isActive, disabled, haloSize, isTurned }: Props) {
  // Only these three decide the colours and the shadow, so the style sheet is kept until one of
  // them changes.
  const styles = useMemo(() => thumbStyles(theme, isActive, disabled), [theme, isActive, disabled]);
  return (
    <View style={[styles.frame, isTurned && styles.turnedBack]}>
      <GorlinHalo enabled={isActive} haloSize={haloSize} />
      <View style={styles.disc} />
      <View style={styles.ring} />
    </View>
  );
});
