import type { ReactNode } from 'react';
import {
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useGorlinTheme } from '../theme/GorlinThemeContext';
import { perTheme } from '../theme/perTheme';
import { touchReach } from './touchReach';

export interface TouchSurfaceProps extends Omit<PressableProps, 'style' | 'children' | 'hitSlop'> {
  /** Give the size here: a surface smaller than a finger then takes touches around itself as well. */
  style?: StyleProp<ViewStyle>;
  /** A button that stays pressed in, as a screen reader tells it. */
  selected?: boolean;
  children?: ReactNode;
}

const inBrowser = Platform.OS === 'web';

// The browser draws an outline only around what the keyboard has reached. Phones mark their focus themselves.
const focusStyles = perTheme(({ gorlinChips }) =>
  StyleSheet.create({
    ring: inBrowser ? { outlineColor: gorlinChips.UI1Default.on, outlineOffset: 2, outlineWidth: 2 } : {},
  }),
);

/** The pressable ground of every control: large enough to hit, focusable, and named to screen readers. */
export const TouchSurface = ({ style, selected, children, ...pressable }: TouchSurfaceProps) => {
  const { theme } = useGorlinTheme();
  const reach = touchReach(style);
  return (
    <Pressable
      role="button"
      {...pressable}
      {...pressedIn(selected)}
      hitSlop={reach}
      style={[focusStyles(theme).ring, style]}
    >
      {inBrowser && reach ? <View style={[styles.beyond, reachedInsets(reach)]} /> : null}
      {children}
    </Pressable>
  );
};

// Only a browser knows pressed buttons; the phones call them selected.
const pressedIn = (selected?: boolean) =>
  selected === undefined ? undefined : { [inBrowser ? 'aria-pressed' : 'aria-selected']: selected };

// A browser knows no hit slop: an invisible layer that juts out takes the touches there.
const reachedInsets = ({ left, right, top, bottom }: NonNullable<ReturnType<typeof touchReach>>) => ({
  left: -left,
  right: -right,
  top: -top,
  bottom: -bottom,
});

const styles = StyleSheet.create({ beyond: { position: 'absolute' } });
