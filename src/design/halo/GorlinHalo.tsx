import { memo, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { getHaloSize, HALO_ANIMATION_CONFIG } from './haloSize';

interface Props {
  enabled?: boolean;
  /** "small", "large", or anything else for the size between them. */
  haloSize?: string;
}

/** The disc that grows out around a thumb or a box while a finger is on it. Stands in the box, before what it surrounds. */
export const GorlinHalo = memo(function GorlinHalo({ enabled = false, haloSize = 'large' }: Props) {
  const { gorlinChips } = useGorlinTheme().theme;
  const diameter = useSharedValue(0);
  const opacity = useSharedValue(0.3);

  useEffect(() => {
    diameter.value = withTiming(enabled ? getHaloSize(haloSize) : 0, HALO_ANIMATION_CONFIG);
    opacity.value = withTiming(enabled ? 1 : 0.3, HALO_ANIMATION_CONFIG);
  }, [enabled, haloSize, diameter, opacity]);

  const motion = useAnimatedStyle(
    () => ({
      width: diameter.value,
      height: diameter.value,
      marginLeft: -diameter.value / 2,
      marginTop: -diameter.value / 2,
      opacity: opacity.value,
    }),
    [diameter, opacity],
  );
  const fill = { backgroundColor: gorlinChips.BrandPrincipleTranslucentPressed.surface };
  return <Animated.View style={[styles.disc, fill, motion]} />;
});

const styles = StyleSheet.create({
  disc: { position: 'absolute', left: '50%', top: '50%', borderRadius: 999, pointerEvents: 'none' },
});
