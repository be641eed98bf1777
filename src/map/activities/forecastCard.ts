import type { ComponentType } from 'react';

interface ForecastCardProps {
  /** The next hours instead of the next days. */
  shortTermForecast?: boolean;
  showMoonPhases?: boolean;
  showTitle?: boolean;
  locationName?: string;
  /** For where the boat is, or else the middle of the chart. */
  ignoreSelectedPlace?: boolean;
  withPadding?: boolean;
  /** Looks for a newer one while it is shown. */
  withAutoUpdate?: boolean;
}

/** Stands where a card isn't built yet; what holds it isn't shown. */
const awaited = (_name: string): ComponentType<ForecastCardProps> | undefined => undefined;

/** The forecast in a row of columns. */
export const WeatherForecastCard = awaited('WeatherForecastCard');
