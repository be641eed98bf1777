import {
  COORDINATES_MODE,
  COORDINATES_VARIANT,
  type CoordinatesMode,
  type CoordinatesVariant,
  type Direction,
  ddmToDecimal,
  dmsToDecimal,
  getDDM,
  getDMS,
} from '@/measures/coordinates';
import { getDirectionSign } from './searchedPosition';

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
const WHOLE_DEGREES_LIMIT: Record<CoordinatesVariant, Limit> = {
  [COORDINATES_VARIANT.LATITUDE]: { number: 8, length: 2 },
  [COORDINATES_VARIANT.LONGITUDE]: { number: 17, length: 3 },
};

/** Whether no further digit can follow, so that the next box takes the focus. */
export const isFieldComplete = (
  box: CoordinatesInputName,
  text: string,
  variant: CoordinatesVariant,
): boolean => {
  const limit = box === COORDINATES_INPUT_NAMES.DEGREES ? WHOLE_DEGREES_LIMIT[variant] : SIXTIETHS;
  return Number.parseInt(text, 10) > limit.number || text.length > limit.length;
};

const { DEGREES, DECIMAL, DECIMAL_MINUTES, MINUTES, SECONDS } = COORDINATES_INPUT_NAMES;

/** What stands in the boxes of one coordinate, the degrees first. */
export type BoxTexts = readonly string[];

interface Format {
  boxes: readonly CoordinatesInputName[];
  /** Behind each box; the last box may have none. */
  labels: readonly string[];
  split(value: number): string[];
  join(texts: BoxTexts, sign: '-' | ''): number;
}

export const FORMATS: Record<CoordinatesMode, Format> = {
  [COORDINATES_MODE.DECIMAL]: {
    boxes: [DEGREES, DECIMAL],
    labels: ['.'],
    split: (value) =>
      Math.abs(value)
        .toFixed(6)
        .replace(/\.?0+$/, '')
        .split('.'),
    join: ([degrees, fraction], sign) => Number(`${sign}${degrees || 0}.${fraction || 0}`) || 0,
  },
  [COORDINATES_MODE.DDM]: {
    boxes: [DEGREES, DECIMAL_MINUTES],
    labels: ['°'],
    split: (value) => getDDM(value).split(/[° ]+/),
    join: ([degrees = '', minutes = ''], sign) => ddmToDecimal(degrees, minutes, sign),
  },
  [COORDINATES_MODE.DMS]: {
    boxes: [DEGREES, MINUTES, SECONDS],
    labels: ['°', "'", '"'],
    split: (value) => getDMS(value).split(/[°' ]+/),
    join: ([degrees = '', minutes = '', seconds = ''], sign) => dmsToDecimal(degrees, minutes, seconds, sign),
  },
};

export interface Reading {
  /** Signed decimal degrees; missing while nothing is typed. */
  value?: number;
  /** How many characters follow the whole degrees. */
  accuracy?: number;
}

/** Of an empty rest: more than nothing, less than one digit. */
const WHOLE_DEGREES = 0.5;

export const readBoxes = (texts: BoxTexts, format: CoordinatesMode, direction: Direction): Reading => {
  const accuracy = texts.slice(1).join('').length || WHOLE_DEGREES;
  return texts.some(Boolean)
    ? { value: FORMATS[format].join(texts, getDirectionSign(direction)), accuracy }
    : { accuracy };
};

const FARTHEST = { [COORDINATES_VARIANT.LATITUDE]: 90, [COORDINATES_VARIANT.LONGITUDE]: 180 };

interface Typed {
  texts: BoxTexts;
  /** The box where typing goes on, and replaces what stands there. */
  next?: number;
}

/** The boxes after a keystroke in one of them; nothing when that can't be part of a coordinate. */
export const typeInBox = (
  texts: BoxTexts,
  at: number,
  typed: string,
  format: CoordinatesMode,
  variant: CoordinatesVariant,
): Typed | undefined => {
  const { boxes, join } = FORMATS[format];
  const box = boxes[at];
  // Some keyboards have a comma for it.
  const text = typed.replace(',', '.');
  if (!box || !validateCoordinatesFields(box, text, variant)) {
    if (text === '.' && texts[at]) {
      // A full box was left by itself, and the point that belongs behind it comes here.
      return { texts, next: at };
    }
    // Whoever is done with a box goes on with a point.
    return texts[at] && text === `${texts[at]}.` && at < boxes.length - 1
      ? { texts, next: at + 1 }
      : undefined;
  }
  if (text === '' && (at === 0 || texts[at + 1])) {
    return { texts: texts.map((earlier, index) => (index < at ? earlier : '')) };
  }
  const changed = texts.map((earlier, index) => {
    if (index === at) {
      return text;
    }
    return index < at && !earlier ? '0' : earlier;
  });
  if (join(changed, '') > FARTHEST[variant]) {
    return undefined;
  }
  const isFull = at < boxes.length - 1 && isFieldComplete(box, text, variant);
  return { texts: changed, next: isFull ? at + 1 : undefined };
};

/** The boxes with a known value in them, and the one where typing goes on. Of 0 nobody knows whether it is one. */
export const fillBoxes = (
  value: number | undefined,
  format: CoordinatesMode,
  variant: CoordinatesVariant,
) => {
  const { boxes, split } = FORMATS[format];
  const empty: Required<Typed> = { texts: boxes.map(() => ''), next: 0 };
  return (value ? split(value) : []).reduce((filled, piece, at) => {
    const typed = piece ? typeInBox(filled.texts, at, piece, format, variant) : undefined;
    return typed ? { texts: typed.texts, next: typed.next ?? filled.next } : filled;
  }, empty);
};
