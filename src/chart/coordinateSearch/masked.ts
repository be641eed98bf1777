/*
 * Converts coordinates to masked text and back, for both axes and three formats. While someone
 * types, the mask function from getSearchInputMaskInfo picks a list of slots by looking at the
 * text, applyMask lays the characters into it, and isValidCoordinates judges the result. A known
 * number takes the other path through getFormatValueFromDecimal, and getCoordinatesInDecimalFormat
 * reads text back into degrees. The sign is no part of the text: formatting leaves it out, and
 * reading takes it as an argument.
 */
import {
  COORDINATES_MODE,
  COORDINATES_VARIANT,
  type CoordinatesMode,
  type CoordinatesVariant,
  type DirectionSign,
  ddmToDecimal,
  dmsToDecimal,
  roundDegrees,
  splitIntoMinutes,
  splitIntoSeconds,
} from '@/measures/coordinates';
import { isNumeric } from '@/measures/validators';

/** What stands at one place of a masked text: a character that fits, or one that is always the same. */
type Slot = RegExp | string;
export type Mask = readonly Slot[];

export const MASK_SYMBOLS = { degree: '°', singleQuote: "'", doubleQuote: '"' } as const;
const { degree, singleQuote, doubleQuote } = MASK_SYMBOLS;

/**
 * The expressions carry no g flag, so test keeps no position between calls and the shared masks
 * can be used again and again.
 */
const digits = (count: number): Slot[] => Array.from({ length: count }, () => /\d/);
const MINUTES_WITH_FRACTION = [...digits(2), '.', ...digits(4), singleQuote];
const MINUTES_AND_SECONDS = [...digits(2), singleQuote, ...digits(2), '.', ...digits(4), doubleQuote];

const DECIMAL_LATITUDE_MASK: Mask = [...digits(2), '.', ...digits(6)];
const DDM_LATITUDE_MASK: Mask = [...digits(2), degree, ...MINUTES_WITH_FRACTION];
const DMS_LATITUDE_MASK: Mask = [...digits(2), degree, ...MINUTES_AND_SECONDS];

/** A longitude has three digits of degrees, unless something else follows the second one. */
const longitudeMask = (short: Mask, long: Mask, isShort: RegExp) => (text: string) =>
  isShort.test(text) ? short : long;

/**
 * '10.25' has its point in third place and gets the short mask. '179999999' has a digit there, so
 * three digits go in front of the point: 179.999999.
 */
const DECIMAL_LONGITUDE_MASK = longitudeMask(
  DECIMAL_LATITUDE_MASK,
  [...digits(2), /[\d.]/, '.', ...digits(6)],
  /^..\./,
);
/**
 * Here any non-digit in third place selects the short mask, so a point or a space can end
 * two-digit degrees just as ° does.
 */
const DDM_LONGITUDE_MASK = longitudeMask(
  DDM_LATITUDE_MASK,
  [...digits(2), /./, degree, ...MINUTES_WITH_FRACTION],
  /^..\D/,
);
const DMS_LONGITUDE_MASK = longitudeMask(
  DMS_LATITUDE_MASK,
  [...digits(2), /./, degree, ...MINUTES_AND_SECONDS],
  /^..\D/,
);

interface MaskInfo {
  /**
   * A function of the text, because the number of degree digits in a longitude shows only in what
   * was typed. The latitude masks ignore the argument.
   */
  mask: (text: string) => Mask;
  placeholder: string;
}

const { DECIMAL, DDM, DMS } = COORDINATES_MODE;
const MASKS: Record<CoordinatesVariant, Record<CoordinatesMode, MaskInfo>> = {
  [COORDINATES_VARIANT.LATITUDE]: {
    [DECIMAL]: { mask: () => DECIMAL_LATITUDE_MASK, placeholder: '00.000000' },
    [DDM]: { mask: () => DDM_LATITUDE_MASK, placeholder: "00°00.0000'" },
    [DMS]: { mask: () => DMS_LATITUDE_MASK, placeholder: `00°00'00.0000"` },
  },
  [COORDINATES_VARIANT.LONGITUDE]: {
    [DECIMAL]: { mask: DECIMAL_LONGITUDE_MASK, placeholder: '000.000000' },
    [DDM]: { mask: DDM_LONGITUDE_MASK, placeholder: "000°00.0000'" },
    [DMS]: { mask: DMS_LONGITUDE_MASK, placeholder: `000°00'00.0000"` },
  },
};
export const getSearchInputMaskInfo = (format: CoordinatesMode, variant: CoordinatesVariant) =>
  MASKS[variant][format];

/** Puts typed text into its form. A sign that stands for itself comes with the character behind it. */
export const applyMask = (text: string, mask: Mask): string => {
  // Slots and characters advance separately. For '59525926' in DDM, ° is written after 59 while
  // the index stays on the 5, and the result is 59°52.5926.
  let formatted = '';
  let at = 0;
  for (const slot of mask) {
    if (typeof slot !== 'string') {
      // Characters that don't fit a pattern are dropped, not kept for a later slot.
      while (at < text.length && !slot.test(text.charAt(at))) {
        at++;
      }
    }
    // Stopping before a fixed sign is written keeps '59' as '59'. Otherwise a ° deleted at the end
    // would come back at once.
    if (at >= text.length) {
      break;
    }
    formatted += typeof slot === 'string' ? slot : text.charAt(at);
    // A fixed sign uses up a character only when the text has that same sign there, so masking
    // text that is already masked doesn't double it.
    at += typeof slot !== 'string' || text.charAt(at) === slot ? 1 : 0;
  }
  return formatted;
};

const LATITUDE_DEGREES = String.raw`(\d|[0-8]\d)`;
/**
 * 180 is left out here and stands as its own alternative in the patterns below, where no minutes
 * may follow: '180°' passes, '180°0' doesn't. The second alternative covers 080 to 099, which the
 * first can't match.
 */
const LONGITUDE_DEGREES = String.raw`([01][0-7]\d|0\d\d|\d\d)`;
const DDM_REST = String.raw`([0-5]\d|60)?(\.\d{1,4})?`;
/**
 * Without both anchors '91' would pass as a latitude on its first digit alone.
 */
const whole = (pattern: string) => new RegExp(`^${pattern}$`);

const VALID: Record<CoordinatesVariant, Record<CoordinatesMode, RegExp>> = {
  [COORDINATES_VARIANT.LATITUDE]: {
    [DECIMAL]: whole(String.raw`(${LATITUDE_DEGREES}(\.\d{1,6})?|90)\D*`),
    [DDM]: whole(String.raw`${LATITUDE_DEGREES}\D?${DDM_REST}\D?`),
    [DMS]: whole(String.raw`${LATITUDE_DEGREES}\D?([0-5]\d)?\D?([0-5]\d|60)?(\.\d{1,4})?\D?`),
  },
  [COORDINATES_VARIANT.LONGITUDE]: {
    [DECIMAL]: whole(String.raw`(${LONGITUDE_DEGREES}(\.\d{1,6})?|180)\D*`),
    [DDM]: whole(String.raw`(${LONGITUDE_DEGREES}\D${DDM_REST}|180)\D?`),
    [DMS]: whole(String.raw`(${LONGITUDE_DEGREES}\D([0-5]\d)?\D?(\d|[0-5]\d|60)?(\.\d{1,4})?|180)\D?`),
  },
};
/**
 * Empty text is valid, so a caller that needs a position has to check for a value separately.
 */
export const isValidCoordinates = (text: string, format: CoordinatesMode, variant: CoordinatesVariant) =>
  text === '' || VALID[variant][format].test(text);

/** Zeros in front of the whole part, so that it has as many digits as asked for. */
const padded = (value: number, digits: number) => {
  // Only the whole part is padded: 5.25 with three digits becomes 005.25, and 45 gets no point.
  const [whole = '', ...fraction] = String(value).split('.');
  return [whole.padStart(digits, '0'), ...fraction].join('.');
};
const degreeDigits = (variant: CoordinatesVariant) => (variant === COORDINATES_VARIANT.LATITUDE ? 2 : 3);

export const getDDMFormatFromDecimal = (value: number, variant: CoordinatesVariant): string => {
  const { degrees, minutes } = splitIntoMinutes(value);
  // Minutes of zero are left out, so 45 reads 45°, but a fraction below one minute keeps its
  // zeros, as in 59°00.15'.
  const rest = minutes ? padded(minutes, 2) + singleQuote : '';
  return padded(degrees, degreeDigits(variant)) + degree + rest;
};

export const getDMSFormatFromDecimal = (value: number, variant: CoordinatesVariant): string => {
  const { degrees, minutes, seconds } = splitIntoSeconds(value);
  // Zero minutes are written when seconds follow, as in 59°00'09". The reader takes what precedes
  // the single quote as minutes, so without them the seconds would be misread.
  const rest = minutes || seconds ? padded(minutes, 2) + singleQuote : '';
  return (
    padded(degrees, degreeDigits(variant)) + degree + rest + (seconds ? padded(seconds, 2) + doubleQuote : '')
  );
};

/** What a masked box shows. Its sign stands beside it. */
export const getFormatValueFromDecimal = (
  value: number | undefined,
  format: CoordinatesMode,
  variant: CoordinatesVariant,
): string => {
  // A missing value gives an empty box, while 0 is numeric and gives 00 or 000.
  if (!isNumeric(value)) {
    return '';
  }
  if (format === COORDINATES_MODE.DDM) {
    return getDDMFormatFromDecimal(value, variant);
  }
  return format === COORDINATES_MODE.DMS
    ? getDMSFormatFromDecimal(value, variant)
    : padded(roundDegrees(Math.abs(value)), degreeDigits(variant));
};

/** Reads a masked text. The accuracy counts what was typed behind the whole degrees. */
export const getCoordinatesInDecimalFormat = (text: string, sign: DirectionSign, format: CoordinatesMode) => {
  if (format === COORDINATES_MODE.DECIMAL) {
    const fraction = text.split('.')[1];
    // Empty text with a minus makes Number return NaN, which becomes 0. The result therefore can't
    // tell an empty box from a typed zero.
    return { coordinates: Number(sign + text) || 0, mapZoomAccuracy: fraction?.length ?? 0.5 };
  }
  const [degrees = '', rest = ''] = text.split(degree);
  if (format === COORDINATES_MODE.DDM) {
    // The '0' that stands in for missing minutes also counts as one character, so '59°' has an
    // accuracy of 1.
    const minutes = rest.replace(singleQuote, '') || '0';
    return { coordinates: ddmToDecimal(degrees, minutes, sign), mapZoomAccuracy: minutes.length };
  }
  const [minutes = '', after = ''] = rest.split(singleQuote);
  const seconds = after.replace(doubleQuote, '');
  // Minutes and seconds count at least one each. 52'35.5548" gives 2 + 7 = 9, the point included.
  return {
    coordinates: dmsToDecimal(degrees, minutes, seconds, sign),
    mapZoomAccuracy: (minutes || '0').length + (seconds || '0').length,
  };
};
