import Color from 'color';
import { getColor } from '@/chart/mapColors';
import type { MapLayerStyle } from '@/chart/view/parts';
import { getDistanceToCoordinates, type Position } from '@/measures/geodesy';
import { toFloat } from '@/measures/units';

/** One place on a track with what was measured there, by name. */
type Sample = Record<string, unknown>;

/** So finely, in steps to the kilometre, the line may change its shade. */
const STEPS_PER_KILOMETRE = 50;
/** At most half darker; where the value is 0, half lighter. */
const MIDDLE_SHADE = 0.5;

const positionOf = ({ longitude, latitude }: Sample): Position => [Number(longitude), Number(latitude)];

/** Each value stands at the end of the way that begins with it. */
const alongTrack = (samples: Sample[], property: string) => {
  let length = 0;
  return samples.map((sample, index) => {
    const next = samples[index + 1];
    length += next ? getDistanceToCoordinates(positionOf(sample), positionOf(next)) : 0;
    return { value: Number(sample[property]), length };
  });
};

const shaded = (color: string, shade: number) => {
  const base = Color(color).hsl();
  return base
    .lightness(Math.min(100, base.lightness() * (1 - shade)))
    .rgb()
    .string(0);
};

const isSample = (value: unknown): value is Sample => typeof value === 'object' && value !== null;

/** Colours a track by a measured value, darker where it is higher. Nothing for a track without such values. */
export const getGradientLineStyleByParam = (
  distribution: readonly unknown[] | undefined,
  property: string,
  colorMode: string,
): MapLayerStyle => {
  const samples = distribution?.filter(isSample) ?? [];
  const [first] = samples;
  if (typeof first?.[property] !== 'number') {
    return {};
  }
  const points = alongTrack(samples, property);
  const total = points.at(-1)?.length ?? 0;
  const steps = Math.round(total * STEPS_PER_KILOMETRE);
  const highest = points.reduce((most, { value }) => Math.max(most, value), Number.NEGATIVE_INFINITY);
  if (!(steps > 0) || !highest) {
    return {};
  }
  const leastGap = toFloat(total / steps);
  const base = getColor('SELECTION', colorMode);
  const stops: (number | string)[] = [0, base];
  let last = 0;
  for (const { value, length } of points) {
    const position = toFloat(length / total);
    // Both have two decimals, and their difference more.
    if (toFloat(position - last) >= leastGap) {
      stops.push(position, shaded(base, toFloat(value / highest) - MIDDLE_SHADE));
      last = position;
    }
  }
  return { lineGradient: ['interpolate', ['linear'], ['line-progress'], ...stops] };
};
