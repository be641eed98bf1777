import { useEffect } from 'react';
import { platform } from '@/platform';

/** Closes what lies over a screen by the back button, before that leaves the screen. */
export const useBackButton = (isOpen: boolean, onBack: () => void) =>
  useEffect(() => {
    if (!isOpen) {
      return;
    }
    return platform().backButton.subscribe(() => {
      onBack();
      return true;
    });
  }, [isOpen, onBack]);
