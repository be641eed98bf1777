import { platform } from '@/platform';
import { perRun } from '../store/holder';

const running = perRun(() => new Map<string, { stop(): void }>());

/** Measures how long something takes that begins and ends in different places. */
export const startFirebaseTrace = async (name: string) => {
  running().set(name, platform().telemetry.startTrace(name));
};

export const stopFirebaseTrace = async (name: string) => {
  const trace = running().get(name);
  running().delete(name);
  trace?.stop();
};
