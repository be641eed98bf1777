import { useEffect, useReducer } from 'react';
import { platform } from '@/platform';

/** Draws the control again at this interval, for what changes with the clock alone, as long as somebody may look. */
export const useForceUpdateInterval = (milliseconds: number) => {
  const [, draw] = useReducer((count: number) => count + 1, 0);
  useEffect(() => {
    const { appState } = platform();
    const drawInFront = () => {
      if (appState.isActive()) {
        draw();
      }
    };
    const timer = setInterval(drawInFront, milliseconds);
    const stopListening = appState.subscribe(drawInFront);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [milliseconds]);
};
