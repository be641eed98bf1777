import { getIsMockRemoteDepthEnabled } from '@/app/remoteFlags/remoteFlags';
import { perRun, store } from '@/app/store/holder';
import { getMapDepth } from '@/map/depthAtPoint/pointQuery';
import type { Position } from '@/map/selection/selectedItem';

interface Asked {
  key: string;
  depth: Promise<number>;
}
const last = perRun<{ asked?: Asked }>(() => ({}));

/** The chart's depth at a position. What was asked last is known: several views ask about the same point. */
export const getDepthAt = (position: Position): Promise<number> => {
  const key = position.join();
  const known = last().asked;
  if (known?.key === key) {
    return known.depth;
  }
  const depth = getMapDepth(position, getIsMockRemoteDepthEnabled(store().getState()));
  last().asked = { key, depth };
  return depth;
};
