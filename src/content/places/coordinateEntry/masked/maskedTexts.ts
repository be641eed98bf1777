/*
 * Turns decimal degrees into the text of a masked box, and such a text back into decimal degrees.
 * Both ways cut or join at the same mask symbols, so a change to the order of the parts has to be
 * made on both sides. The sign travels apart from the text and is handed in again for reading.
 */
import {
  COORDINATES_MODE,
  COORDINATES_VARIANT,
  type CoordinatesMode,
  type CoordinatesVariant,
  type DirectionSign,
  ddmToDecimal,
  dmsToDecimal,
  splitIntoMinutes,
  splitIntoSeconds,
} from '@/measures/coordinates';
import { isNumeric } from '@/measures/validators';
import { MASK_SYMBOLS } from './masks';

const { degree, singleQuote, doubleQuote } = MASK_SYMBOLS;

/** Zeros in front of the whole part, so that it has as many digits as asked for. */
const padded = (value: number, digits: number) => {
  // Only the whole part is padded: 5.25 with 2 digits becomes 05.25, and 7 becomes 07 without a
  // point.
  const [whole = '', ...fraction] = String(value).split('.');
  return [whole.padStart(digits, '0'), ...fraction].join('.');
};
const degreeDigits = (variant: CoordinatesVariant) => (variant === COORDINATES_VARIANT.LATITUDE ? 2 : 3);

export const getDDMFormatFromDecimal = (value: number, variant: CoordinatesVariant): string => {
  const { degrees, minutes } = splitIntoMinutes(value);
  const rest = minutes ? padded(minutes, 2) + singleQuote : '';
  return padded(degrees, degreeDigits(variant)) + degree + rest;
};

export const getDMSFormatFromDecimal = (value: number, variant: CoordinatesVariant): string => {
  const { degrees, minutes, seconds } = splitIntoSeconds(value);
  // Seconds without minutes still need the 00 in front, as reading takes what stands before the
  // single quote for the minutes.
  const rest = minutes || seconds ? padded(minutes, 2) + singleQuote : '';
  return (
    padded(degrees, degreeDigits(variant)) + degree + rest + (seconds ? padded(seconds, 2) + doubleQuote : '')
  );
};

/** What a masked box shows. Its sign stands beside it, and 0 is no value. */
export const getFormatValueFromDecimal = (
  value: number | undefined,
  format: CoordinatesMode,
  variant: CoordinatesVariant,
): string => {
  if (!isNumeric(value) || value === 0) {
    return '';
  }
  if (format === COORDINATES_MODE.DDM) {
    return getDDMFormatFromDecimal(value, variant);
  }
  return format === COORDINATES_MODE.DMS
    ? getDMSFormatFromDecimal(value, variant)
    : padded(Math.abs(value), degreeDigits(variant));
};

/** Reads a masked text. The accuracy counts what was typed behind the whole degrees. */
export const getCoordinatesInDecimalFormat = (text: string, sign: DirectionSign, format: CoordinatesMode) => {
  if (format === COORDINATES_MODE.DECIMAL) {
    // Text "12.345" gives an accuracy of 3, and "12" without a point gives 0.5. A text that is no
    // number yet counts as 0.
    const fraction = text.split('.')[1];
    return { coordinates: Number(sign + text) || 0, mapZoomAccuracy: fraction?.length ?? 0.5 };
  }
  const [degrees = '', rest = ''] = text.split(degree);
  if (format === COORDINATES_MODE.DDM) {
    const minutes = rest.replace(singleQuote, '') || '0';
    return { coordinates: ddmToDecimal(degrees, minutes, sign), mapZoomAccuracy: minutes.length };
  }
  // A text that breaks off early leaves the later parts empty, and each empty part counts as one
  // digit: 34 minutes without seconds give 2 + 1 = 3.
  const [minutes = '', after = ''] = rest.split(singleQuote);
  const seconds = after.replace(doubleQuote, '');
  return {
    coordinates: dmsToDecimal(degrees, minutes, seconds, sign),
    mapZoomAccuracy: (minutes || '0').length + (seconds || '0').length,
  };
};
