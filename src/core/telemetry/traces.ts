import { platform } from '@/platform';
import { perRun } from '../store/holder';

/** When each running trace began. */
const running = perRun(() => new Map<string, number>());

/** Measures how long something takes that begins and ends in different places. */
export const startFirebaseTrace = async (name: string) => {
  running().set(name, Date.now());
};

export const stopFirebaseTrace = async (name: string) => {
  const start = running().get(name);
  if (start !== undefined) {
    running().delete(name);
    platform().telemetry.event('performance_trace', { name, duration: Date.now() - start });
  }
};
