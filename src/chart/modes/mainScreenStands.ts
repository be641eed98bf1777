import { select, take } from 'typed-redux-saga';
import { getIsStackCompleted, navigationStackComplete } from '@/core/links/deepLinking';
import { getInitialized, setInitialized } from './overlayState';

/** Waits, at a start, until it is known whether somebody is signed in, and the first screen is there. */
export function* firstScreenStands() {
  if (!(yield* select(getIsStackCompleted))) {
    yield* take(navigationStackComplete.match);
  }
}

/** Waits, at a start, until the map is on the screen. Before that, what should be opened would be lost. */
export function* mainScreenStands() {
  yield* firstScreenStands();
  if (!(yield* select(getInitialized))) {
    yield* take(setInitialized.match);
  }
}
