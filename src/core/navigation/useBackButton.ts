import { useEffect } from 'react';
import { platform } from '@/platform';

/** Closes what lies over a screen by the back button, before that leaves the screen; or ends a step within it. */
export const useBackButton = (isOpen: boolean, onBack: () => void, isStep = false) =>
  useEffect(() => {
    if (!isOpen) {
      return;
    }
    return platform().backButton.subscribe(() => {
      onBack();
      return true;
    }, isStep);
  }, [isOpen, onBack, isStep]);
