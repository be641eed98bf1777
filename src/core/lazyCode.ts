import { type ComponentType, lazy } from 'react';
import { Platform } from 'react-native';
import { delay } from '@/measures/time';
import { platform } from '@/platform';
import { logWarning } from './liveLog/liveLog';

type Load<Props> = () => Promise<{ default: ComponentType<Props> }>;

const PAUSE = 1000;
/** Nobody waits for what is brought ahead, and a boat may be without the internet for days. */
const LONG_PAUSE = 60 * PAUSE;

/** What the running version needs can't be had any more: a newer one has taken its place. */
export class ReplacedCode extends Error {}

/** In a browser, code comes over the internet. Until it does, its place waits: a failure would end the application. */
export const loadAtLast = async <Props>(load: Load<Props>, pause = PAUSE): ReturnType<Load<Props>> => {
  try {
    return await load();
  } catch (error) {
    logWarning(`Code can't be loaded: ${error}`);
    if (await platform().scriptUpdater.isReplaced(error)) {
      throw new ReplacedCode(String(error));
    }
  }
  await delay(pause);
  return loadAtLast(load, pause);
};

const parts: ((pause: number) => Promise<unknown>)[] = [];

/** A part of a screen whose code comes when it is first shown. Wants a `Suspense` around it. */
export const lazyPart = <Props>(load: Load<Props>) => {
  parts.push((pause) => loadAtLast(load, pause));
  return lazy(() => loadAtLast(load));
};

/** Brings the code of screens and parts to a browser, one after the other: most are needed on board. Phones have it. */
export const loadAhead = async (screens: Load<object>[]) => {
  const loads = [...screens.map((load) => (pause: number) => loadAtLast(load, pause)), ...parts];
  for (const load of Platform.OS === 'web' ? loads : []) {
    await delay(PAUSE);
    await load(LONG_PAUSE);
  }
};
