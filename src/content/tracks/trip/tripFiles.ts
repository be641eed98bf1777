import type { RootState } from '@/core/store/types';
import { type DownloaderTask, getDownloaderTasks } from '@/core/transfers/downloaderState';
import { LORVEX_STATES } from '../track';
import type { TripParts } from '../tracksState';

// A trip comes in parts, numbered from 0: each is one download and one file.

export const LORVEX_FILE_PREFIX = 'LORVEX';

export const partIdOf = (tripId: string, part: number) => `${tripId}-${part}`;
export const taskIdOf = (tripId: string, part: number) => LORVEX_FILE_PREFIX + partIdOf(tripId, part);

/** Which part of which trip a download brings, if it does. The ids of trips have hyphens, too. */
export const partOfTask = (taskId: string) => {
  const [, tripId, part] = /^LORVEX(.+)-(\d+)$/s.exec(taskId) ?? [];
  return tripId === undefined ? undefined : { tripId, part: Number(part) };
};

/** The id comes with the track, which may be another user's, and becomes the name of a file. */
export const isPlainFileName = (tripId: string) => /^[^/\\:\p{Cc}]+$/u.test(tripId);

export const getTripTasks = (state: RootState, tripId: string): DownloaderTask[] =>
  getDownloaderTasks(state).filter(({ id }) => partOfTask(id)?.tripId === tripId);

/** How much of a trip is in the database. */
export const getLorvexDownloadedPercentage = (parts: TripParts = {}): number => {
  const states = Object.values(parts);
  const stored = states.filter((state) => state === LORVEX_STATES.PROCESSED);
  return states.length > 0 ? (100 / states.length) * stored.length : 0;
};
