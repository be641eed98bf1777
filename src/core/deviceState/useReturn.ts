import { useEffect, useEffectEvent } from 'react';
import { platform } from '@/platform';

/** Runs whenever the user comes back to the application, such as from the system's settings. */
export const useReturn = (onReturn: () => void) => {
  const returned = useEffectEvent(onReturn);
  useEffect(() => {
    const { appState } = platform();
    let wasActive = appState.isActive();
    return appState.subscribe((isActive) => {
      if (isActive && !wasActive) returned();
      wasActive = isActive;
    });
  }, []);
};
