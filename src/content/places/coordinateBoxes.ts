import { COORDINATES_VARIANT, type CoordinatesVariant } from '@/measures/coordinates';

/** The boxes in which a coordinate is typed piece by piece. */
export const COORDINATES_INPUT_NAMES = {
  DEGREES: 'degrees',
  MINUTES: 'minutes',
  SECONDS: 'seconds',
  DECIMAL_MINUTES: 'decimal_minutes',
  DECIMAL: 'decimal',
} as const;
export type CoordinatesInputName = (typeof COORDINATES_INPUT_NAMES)[keyof typeof COORDINATES_INPUT_NAMES];

/** Tested on every keystroke: the beginning of a good value has to pass, the empty text included. */
export const COORDINATES_REGEX = {
  DEGREES: /^(\d|[0-8]\d|90)?$/,
  DEGREES_LONGITUDE: /^(\d{1,2}|0\d\d|1[0-7]\d|180)?$/,
  MINUTES: /^([0-5]?\d)?$/,
  SECONDS: /^([0-5]?\d(\.\d{0,4})?)?$/,
  DECIMAL_MINUTES: /^([0-5]?\d(\.\d{0,4})?)?$/,
  DECIMAL: /^\d{0,6}$/,
} as const;

/** Whether a box may hold the text. */
export const validateCoordinatesFields = (
  box: CoordinatesInputName,
  text: string,
  variant: CoordinatesVariant,
): boolean => {
  switch (box) {
    case COORDINATES_INPUT_NAMES.DEGREES:
      return variant === COORDINATES_VARIANT.LONGITUDE
        ? COORDINATES_REGEX.DEGREES_LONGITUDE.test(text)
        : COORDINATES_REGEX.DEGREES.test(text);
    case COORDINATES_INPUT_NAMES.MINUTES:
      return COORDINATES_REGEX.MINUTES.test(text);
    case COORDINATES_INPUT_NAMES.SECONDS:
      return COORDINATES_REGEX.SECONDS.test(text);
    case COORDINATES_INPUT_NAMES.DECIMAL_MINUTES:
      return COORDINATES_REGEX.DECIMAL_MINUTES.test(text);
    case COORDINATES_INPUT_NAMES.DECIMAL:
      return COORDINATES_REGEX.DECIMAL.test(text);
    default:
      return false;
  }
};

interface Limit {
  number: number;
  length: number;
}
const SIXTIETHS: Limit = { number: 5, length: 2 };
const DEGREES: Record<CoordinatesVariant, Limit> = {
  [COORDINATES_VARIANT.LATITUDE]: { number: 8, length: 2 },
  [COORDINATES_VARIANT.LONGITUDE]: { number: 17, length: 3 },
};

/** Whether no further digit can follow, so that the next box takes the focus. */
export const isFieldComplete = (
  box: CoordinatesInputName,
  text: string,
  variant: CoordinatesVariant,
): boolean => {
  const limit = box === COORDINATES_INPUT_NAMES.DEGREES ? DEGREES[variant] : SIXTIETHS;
  return Number.parseInt(text, 10) > limit.number || text.length > limit.length;
};
