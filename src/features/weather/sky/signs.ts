import type { ComposedTheme } from '@/ui/paper';

/** Turns an arrow that points to the right so that it flies with what comes from a direction, in degrees. */
export const getDirectionIconStyle = (from?: number | null) => ({
  transform: [{ rotate: `${90 + (Number.isFinite(from) ? Number(from) : 0)}deg` }],
});

type Colors<Name extends keyof ComposedTheme['colors']> = Pick<ComposedTheme['colors'], Name>;

/** Warm or freezing, for a temperature in °C. */
export const getTemperatureColorGorlin = (
  temperature: number,
  { colors }: { colors: Colors<'error' | 'primary'> },
) => (temperature > 0 ? colors.error : colors.primary);

/** The same for the tables of waves. */
export const getTemperatureColor = (temperature: number, colors: Colors<'red' | 'blue'>) =>
  temperature > 0 ? colors.red : colors.blue;
