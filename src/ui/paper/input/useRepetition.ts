import { useCallback, useEffect, useRef } from 'react';

/** Repeats something while a button is held, and stops at the latest when its screen goes. */
export const useRepetition = (interval: number) => {
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const stop = useCallback(() => clearInterval(timer.current), []);
  useEffect(() => stop, [stop]);
  const start = (action: () => void) => {
    stop();
    timer.current = setInterval(action, interval);
  };
  return { start, stop };
};
