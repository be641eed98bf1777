import { TEMPERATURE_UNITS, type TemperatureUnit } from './unitValues';

export const celsiusToFahrenheit = (celsius: number): number => Math.round((celsius * 9) / 5 + 32);
export const fahrenheitToCelsius = (fahrenheit: number): number => Math.round(((fahrenheit - 32) * 5) / 9);

/** From °C, in which forecasts come. */
export const getConvertedTemperature = (celsius: number, unit: TemperatureUnit): number =>
  unit === TEMPERATURE_UNITS.F ? celsiusToFahrenheit(celsius) : Math.round(celsius);

/** From °F, in which the preferred water and air temperatures are stored. */
export const getConvertedTemperatureInverse = (fahrenheit: number, unit: TemperatureUnit): number =>
  unit === TEMPERATURE_UNITS.F ? fahrenheit : fahrenheitToCelsius(fahrenheit);
