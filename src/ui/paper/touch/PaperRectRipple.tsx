import { StyleSheet, type ViewStyle } from 'react-native';
import { perTheme } from '@/design/theme/perTheme';
import { TouchSurface, type TouchSurfaceProps } from '@/design/touch/TouchSurface';
import { useRippleWave } from '@/design/touch/useRippleWave';
import { alpha } from '../theme/colorTools';
import type { ComposedTheme } from '../theme/composedTheme';
import { type ThemeProp, withTheme } from '../theme/withTheme';

export interface PaperRectRippleProps extends TouchSurfaceProps {
  /** Lets the ripple leave the surface. */
  borderless?: boolean;
}

const rippleOf = perTheme(({ colors }: ComposedTheme) => ({ color: alpha(colors.text, 0.16) }));

const cornersOf = ({
  borderRadius,
  borderTopLeftRadius,
  borderTopRightRadius,
  borderBottomLeftRadius,
  borderBottomRightRadius,
}: ViewStyle = {}) => ({
  borderRadius,
  borderTopLeftRadius,
  borderTopRightRadius,
  borderBottomLeftRadius,
  borderBottomRightRadius,
});

/** A touchable on which a press spreads as a ripple. */
export const PaperRectRipple = withTheme(function PaperRectRipple({
  theme,
  borderless,
  style,
  onPressIn,
  onPressOut,
  children,
  ...surface
}: PaperRectRippleProps & ThemeProp) {
  const { wave, start, release } = useRippleWave({
    ...rippleOf(theme),
    corners: [cornersOf(StyleSheet.flatten(style)), borderless && styles.unbounded],
  });
  return (
    <TouchSurface
      {...surface}
      style={style}
      onPressIn={(event) => {
        start(event);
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
  );
});

const styles = StyleSheet.create({ unbounded: { overflow: 'visible' } });
