import { markColor } from '@/design/theme/markColor';
import type { ComposedTheme } from '@/ui/paper';

/** Turns an arrow that points to the right so that it flies with what comes from a direction, in degrees. */
export const getDirectionIconStyle = (from?: number | null) => ({
  transform: [{ rotate: `${90 + (Number.isFinite(from) ? Number(from) : 0)}deg` }],
});

/** Warm or freezing, for a temperature in °C. */
export const getTemperatureColorGorlin = (temperature: number, theme: ComposedTheme) => {
  const warm = theme.dark ? markColor(theme, 'NegativeDefault') : theme.colors.error;
  return temperature > 0 ? warm : theme.colors.primary;
};
