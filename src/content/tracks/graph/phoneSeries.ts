import { bisector } from 'd3-array';
import type { UserSettings } from '@/core/settings/userSettings';
import type { GraphPoint } from '@/design/graph/series';
import { isRecord } from '@/platform/isRecord';
import type { Track, TrackSample } from '../track';
import { phoneConversion } from './trackUnits';

type Recorded = NonNullable<Track['speed_distribution']>;
const hasTimes = (recorded: Recorded): recorded is TrackSample[] => isRecord(recorded[0]);

/** A phone's clock may be put back on the way. */
const inOrder = (samples: TrackSample[]) =>
  samples.some(({ time }, index) => time < (samples[index - 1]?.time ?? time))
    ? [...samples].sort((one, other) => one.time - other.time)
    : samples;

const known = new WeakMap<Recorded, TrackSample[]>();

/** What the phone recorded along a track, oldest first. Older tracks have bare numbers, which belong to no time. */
export const samplesOf = (recorded: Track['speed_distribution'] = []): TrackSample[] => {
  const samples = known.get(recorded) ?? (hasTimes(recorded) ? inOrder(recorded) : []);
  known.set(recorded, samples);
  return samples;
};

/** One of the things that were measured, over time and in the user's unit. */
export const phonePoints = (
  samples: readonly TrackSample[],
  field: string,
  settings: UserSettings,
): GraphPoint[] => {
  const convert = phoneConversion(field, settings);
  return samples.flatMap((sample) => {
    const value: unknown = Reflect.get(sample, field);
    return typeof value === 'number' ? { time: sample.time, value: convert(value) } : [];
  });
};

const byTime = bisector(({ time }: TrackSample) => time);

/** Where the boat was at a moment, or next. */
export const sampleAt = (samples: readonly TrackSample[], time: number): TrackSample | undefined =>
  samples[byTime.left(samples, time)];
