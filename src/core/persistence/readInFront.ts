import { retryWithBackoff } from '@/measures/time';
import { platform } from '@/platform';

/** After the first failure, within two seconds. */
const TRIES = 3;
const FIRST_WAIT = 250;

/** Waits until somebody has the application in front. */
export const inFront = () =>
  new Promise<void>((resolve) => {
    const { appState } = platform();
    if (appState.isActive()) {
      resolve();
      return;
    }
    const stop = appState.subscribe((isActive) => {
      if (isActive) {
        stop();
        resolve();
      }
    });
  });

/**
 * Reads what a start needs. Systems start the application in a locked phone too, which keeps files and secrets from it:
 * that says nothing of what is there, so it asks again once somebody has unlocked the phone. Fails only before their eyes.
 */
export const readInFront = async <Value>(read: () => Promise<Value>): Promise<Value> => {
  const { appState } = platform();
  const wasInFront = appState.isActive();
  try {
    return await retryWithBackoff(TRIES, read, FIRST_WAIT);
  } catch (error) {
    if (wasInFront && appState.isActive()) {
      throw error;
    }
  }
  await inFront();
  return readInFront(read);
};
