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
}

export const Thumb = memo(function Thumb({ theme, isActive, disabled, haloSize }: Props) {
  const styles = useMemo(() => thumbStyles(theme, isActive, disabled), [theme, isActive, disabled]);
  return (
    <View style={styles.frame}>
      <GorlinHalo enabled={isActive} haloSize={haloSize} />
      <View style={styles.disc} />
      <View style={styles.ring} />
    </View>
  );
});
