import { useEffect } from 'react';
import { Easing, ReduceMotion, useSharedValue, withRepeat, withTiming } from 'react-native-reanimated';

const shareOf = (progress: number) => Math.min(1, Math.max(0, progress / 100 || 0));

/** The covered share of the ring, from 0 to 1: it moves to the progress, or fills from empty again and again. */
export const useShare = (progress: number, loop: boolean, duration: number) => {
  const share = useSharedValue(0);
  const target = loop ? 1 : shareOf(progress);

  useEffect(() => {
    if (loop) {
      share.value = 0;
      // With reduced motion it would stop at a full ring, which says "done".
      const sweep = { duration, easing: Easing.inOut(Easing.quad), reduceMotion: ReduceMotion.Never };
      share.value = withRepeat(withTiming(1, sweep), -1, false, undefined, ReduceMotion.Never);
    } else {
      share.value = withTiming(target, { duration });
    }
  }, [loop, target, duration, share]);

  return share;
};
