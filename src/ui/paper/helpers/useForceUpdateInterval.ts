import { useEffect, useReducer } from 'react';

/** Draws the control again at this interval, for what changes with the clock alone. */
export const useForceUpdateInterval = (milliseconds: number) => {
  const [, draw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const timer = setInterval(draw, milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
};
