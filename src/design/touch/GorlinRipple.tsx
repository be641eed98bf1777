import { useCallback, useRef, useState } from 'react';
import {
  type GestureResponderEvent,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { RippleWave } from './RippleWave';
import { TouchSurface, type TouchSurfaceProps } from './TouchSurface';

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

interface Wave {
  number: number;
  x: number;
  y: number;
  radius: number;
  released: boolean;
}

const useWave = (reach?: number) => {
  const [wave, setWave] = useState<Wave>();
  const pressed = useRef(false);
  const start = ({ currentTarget, nativeEvent }: GestureResponderEvent) => {
    pressed.current = true;
    currentTarget.measure((_x, _y, width, height, pageX, pageY) => {
      // A key that presses the surface has no place: then the wave comes from the middle.
      const x = nativeEvent.pageX === undefined ? width / 2 : nativeEvent.pageX - pageX;
      const y = nativeEvent.pageY === undefined ? height / 2 : nativeEvent.pageY - pageY;
      const farthest = Math.hypot(Math.max(x, width - x), Math.max(y, height - y));
      const radius = Math.min(reach ?? farthest, farthest);
      // A short tap is over before the surface has been measured.
      setWave((last) => ({ number: (last?.number ?? 0) + 1, x, y, radius, released: !pressed.current }));
    });
  };
  const release = () => {
    pressed.current = false;
    setWave((last) => last && { ...last, released: true });
  };
  // The last wave may fade when the next press has begun.
  const end = useCallback(() => setWave((last) => (last?.released ? undefined : last)), []);
  return { wave, start, release, end };
};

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
  const { wave, start, release, end } = useWave(rippleRadius);
  const corners = borderRadius === undefined ? undefined : { borderRadius };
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
        {wave ? (
          <View style={[styles.layer, corners]}>
            <RippleWave key={wave.number} color={rippleColor} {...wave} onFaded={end} />
          </View>
        ) : null}
        {children}
      </TouchSurface>
    </View>
  );
};

const styles = StyleSheet.create({
  clipped: { overflow: 'hidden' },
  layer: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
});
