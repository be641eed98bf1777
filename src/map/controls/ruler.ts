import {
  DISTANCE_UNITS,
  type DistanceUnit,
  metersPerPixel,
  metersToFeets,
  metersToNauticalMiles,
} from '@/measures/units';

/** Points that the ruler has at most, but for the closest views. */
const LONGEST_RULER = 100;
/** Metres, beyond which sailors count in nautical miles. */
const LONGEST_SHORT_SPAN = 1500;
const STEPS = [10, 5, 3, 2, 1];

const inUnit = (span: number, unit: DistanceUnit): [value: number, unit: string] => {
  if (span > LONGEST_SHORT_SPAN) {
    return [metersToNauticalMiles(span), 'nm'];
  }
  return unit === DISTANCE_UNITS.FEET ? [metersToFeets(span), 'ft'] : [span, 'm'];
};

const roundLength = (value: number) => {
  const power = 10 ** (String(Math.trunc(value)).length - 1);
  return power * (STEPS.find((step) => value / power >= step) ?? 1);
};

/** A round length, and how long it is on the screen. */
export const getRuler = (latitude: number, zoom: number, unit: DistanceUnit) => {
  const [value, name] = inUnit(metersPerPixel(latitude, zoom) * LONGEST_RULER, unit);
  const length = roundLength(value);
  return { width: (LONGEST_RULER * length) / value, label: `${length} ${name}` };
};
