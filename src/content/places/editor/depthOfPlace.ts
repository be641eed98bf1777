import { getMapDepth } from '@/chart/depthAtPoint/mapMetadata';
import { getIsMockRemoteDepthEnabled } from '@/core/remoteFlags/remoteFlags';
import { perRun, store } from '@/core/store/holder';
import type { Position } from '@/measures/geodesy';
import { withTimeout } from '@/measures/time';

interface Asked {
  key: string;
  depth: Promise<number>;
}
const last = perRun<{ asked?: Asked }>(() => ({}));

/** Milliseconds. Nobody's place waits longer for what only adorns it. */
const LONGEST_WAIT = 3000;

/** The chart's depth at a position. What was asked last is known: several views ask about the same point. */
export const getDepthAt = (position: Position): Promise<number> => {
  const key = position.join();
  const known = last();
  if (known.asked?.key === key) {
    return known.asked.depth;
  }
  const ask = async () => {
    const depth = await getMapDepth(position, getIsMockRemoteDepthEnabled(store().getState()));
    // The chart also tells 0 when it couldn't be asked.
    if (depth === 0 && known.asked?.key === key) {
      known.asked = undefined;
    }
    return depth;
  };
  known.asked = { key, depth: ask() };
  return known.asked.depth;
};

/** The same for whoever is about to save a place. Nothing where it takes too long. */
export const getDepthSoon = (position: Position): Promise<number | undefined> =>
  withTimeout(getDepthAt(position), LONGEST_WAIT).catch(() => undefined);
