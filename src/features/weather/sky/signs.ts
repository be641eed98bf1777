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

/** The same for the tables of waves, in red and blue. Blue can't be read on black. */
export const getTemperatureColor = (temperature: number, theme: ComposedTheme) => {
  if (theme.dark) {
    return getTemperatureColorGorlin(temperature, theme);
  }
  return temperature > 0 ? theme.colors.red : theme.colors.blue;
};
