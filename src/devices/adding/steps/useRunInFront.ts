import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';

/**
 * Does a screen's work as soon as the screen is in front, and ends it when it isn't any more. The work answers whether it has
 * led on: whoever comes back then has nothing to wait for here, and goes back further. Gives how to begin anew.
 */
export const useRunInFront = (work: (signal: AbortSignal) => Promise<boolean>) => {
  const run = useRef<AbortController>(undefined);
  const hasLedOn = useRef(false);
  const begin = useCallback(() => {
    run.current?.abort();
    run.current = new AbortController();
    work(run.current.signal).then((result) => {
      hasLedOn.current = result;
    });
  }, [work]);
  useFocusEffect(
    useCallback(() => {
      if (hasLedOn.current) {
        navigationUtils.goBack();
        return;
      }
      begin();
      return () => run.current?.abort();
    }, [begin]),
  );
  return begin;
};
