import { type ReactNode, type Ref, useId } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useFocusRing } from './focusRing';
import { touchReach } from './touchReach';
import { isUnsteadyTouch } from './unsteadyPress';

export interface TouchSurfaceProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  ref?: Ref<View>;
  /** Give the size here: a surface smaller than a finger then takes touches around itself as well. */
  style?: StyleProp<ViewStyle>;
  /** Takes touches at least this far beyond each edge, however large it is. */
  reach?: number;
  /** A button that stays pressed in, as a screen reader tells it. */
  selected?: boolean;
  children?: ReactNode;
}

const inBrowser = Platform.OS === 'web';

// Only a browser knows pressed buttons; the phones call them selected.
const pressedIn = (selected?: boolean) =>
  selected === undefined ? undefined : { [inBrowser ? 'aria-pressed' : 'aria-selected']: selected };

/** The pressable ground of every control: large enough to hit, with a visible focus, and a button to screen readers. */
export const TouchSurface = ({
  style,
  reach: leastReach,
  selected,
  onPress,
  onFocus,
  onBlur,
  children,
  ...pressable
}: TouchSurfaceProps) => {
  const own = useId();
  const ring = useFocusRing();
  const reach = touchReach(style, leastReach);
  return (
    <Pressable
      role="button"
      {...pressable}
      {...pressedIn(selected)}
      hitSlop={reach}
      style={[ring.style, style]}
      onPress={
        onPress &&
        ((event) => {
          if (!isUnsteadyTouch(event, own)) {
            onPress(event);
          }
        })
      }
      onFocus={(event) => {
        ring.onFocus?.(event);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        ring.onBlur?.();
        onBlur?.(event);
      }}
    >
      {inBrowser && reach ? <View style={[styles.beyond, jutting(reach, style)]} /> : null}
      {children}
    </Pressable>
  );
};

// A browser knows no hit slop: an invisible layer that juts out of the surface takes the touches there.
const jutting = (
  { left, right, top, bottom }: NonNullable<ReturnType<typeof touchReach>>,
  style: StyleProp<ViewStyle>,
) => {
  // Its place is counted from the inner edge of the border.
  const border = Number(StyleSheet.flatten(style)?.borderWidth ?? 0);
  return { left: -left - border, right: -right - border, top: -top - border, bottom: -bottom - border };
};

const styles = StyleSheet.create({ beyond: { position: 'absolute' } });
