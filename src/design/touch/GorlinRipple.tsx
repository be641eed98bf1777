import { Platform, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TouchSurface, type TouchSurfaceProps } from './TouchSurface';
import { useRippleWave } from './useRippleWave';

/** Whether a press shows a ripple, natively or by a wave of our own. The browser follows Android. */
export const SUPPORT_RIPPLE = Platform.OS !== 'ios';
const drawnByPhone = Platform.OS === 'android';

export interface GorlinRippleProps extends Omit<TouchSurfaceProps, 'android_ripple'> {
  /** The outer box: background, border, shadow, margins. */
  containerStyle?: StyleProp<ViewStyle>;
  rippleColor?: string;
  /** Android lets the ripple leave the surface, up to the nearest background. */
  rippleBorderless?: boolean;
  rippleRadius?: number;
  /** Corners of the surface and of what the ripple covers. */
  borderRadius?: number;
}

/** The touch surface of the design system: a press spreads over it in the ripple's colour, under its content. */
export const GorlinRipple = ({
  containerStyle,
  style,
  rippleColor = 'transparent',
  rippleBorderless = false,
  rippleRadius,
  borderRadius,
  onPressIn,
  onPressOut,
  children,
  ...surface
}: GorlinRippleProps) => {
  const corners = borderRadius === undefined ? undefined : { borderRadius };
  const { wave, start, release } = useRippleWave({ color: rippleColor, reach: rippleRadius, corners });
  return (
    <View style={[containerStyle, corners, drawnByPhone && !rippleBorderless && styles.clipped]}>
      <TouchSurface
        {...surface}
        style={[style, corners]}
        android_ripple={{ color: rippleColor, borderless: rippleBorderless, radius: rippleRadius }}
        onPressIn={(event) => {
          if (!drawnByPhone) start(event);
          onPressIn?.(event);
        }}
        onPressOut={(event) => {
          release();
          onPressOut?.(event);
        }}
      >
        {wave}
        {children}
      </TouchSurface>
    </View>
  );
};

const styles = StyleSheet.create({ clipped: { overflow: 'hidden' } });
