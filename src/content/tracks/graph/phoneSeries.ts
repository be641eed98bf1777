import { bisector } from 'd3-array';
import type { UserSettings } from '@/core/settings/userSettings';
import { ONE_MINUTE_IN_MILLISECONDS } from '@/measures/time';
import { isRecord } from '@/platform/isRecord';
import type { Track, TrackSample } from '../track';
import { getSpeedDistributionWithSpecificSettings } from './trackUnits';

/** What the phone recorded along a track. Older tracks have bare numbers, which belong to no time. */
export const samplesOf = (recorded: Track['speed_distribution']): TrackSample[] =>
  hasTimes(recorded) ? recorded : [];
const hasTimes = (recorded: Track['speed_distribution']): recorded is TrackSample[] =>
  isRecord(recorded?.[0]);

const byTime = bisector(({ time }: TrackSample) => time);

/** By how many minutes a window without samples has to grow on both sides until one falls into it. */
const growthOf = (samples: readonly TrackSample[], start: number, end: number): number => {
  const next = byTime.left(samples, start);
  const isWithin = (samples[next]?.time ?? Number.POSITIVE_INFINITY) <= end;
  if (isWithin || samples.length < 2) return 0;
  const after = (samples[next]?.time ?? Number.POSITIVE_INFINITY) - end;
  const before = start - (samples[next - 1]?.time ?? Number.NEGATIVE_INFINITY);
  return Math.max(2, Math.ceil(Math.min(before, after) / ONE_MINUTE_IN_MILLISECONDS));
};

/** The samples of a window, and their neighbours on both sides; of a window between two samples these two, at least. */
export const getFilteredData = (start: number, end: number, samples: readonly TrackSample[]) => {
  if (samples.length < 2) return samples;
  const growth = growthOf(samples, start, end) * ONE_MINUTE_IN_MILLISECONDS;
  return samples.slice(
    Math.max(0, byTime.left(samples, start - growth) - 1),
    byTime.right(samples, end + growth) + 1,
  );
};

/** About so many samples of a window, in the user's units. */
export const getNonLorvexItems = (
  start: number,
  end: number,
  limit: number,
  samples: readonly TrackSample[],
  settings: UserSettings,
): TrackSample[] => {
  const seen = getFilteredData(start, end, samples);
  const step = Math.max(1, Math.round(seen.length / limit));
  return seen
    .filter((_sample, index) => index % step === 0)
    .map((sample) => getSpeedDistributionWithSpecificSettings(sample, settings));
};

/** Where the boat was at a moment, or next. */
export const sampleAt = (samples: readonly TrackSample[], time: number): TrackSample | undefined =>
  samples[byTime.left(samples, time)];
