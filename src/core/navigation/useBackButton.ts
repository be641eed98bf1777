import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useEffect, useSyncExternalStore } from 'react';
import { platform } from '@/platform';

/** What lies over all screens always is. */
const useIsScreenInFront = () => {
  const navigation = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const stops = (['focus', 'blur'] as const).map((event) => navigation?.addListener(event, onChange));
      return () => {
        for (const stop of stops) stop?.();
      };
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => navigation?.isFocused() ?? true);
};

/** Closes what lies over a screen by the back button, before that leaves the screen; or ends a step within it. */
export const useBackButton = (isOpen: boolean, onBack: () => void) => {
  const isHeard = useIsScreenInFront() && isOpen;
  useEffect(() => {
    if (!isHeard) {
      return;
    }
    const { backButton } = platform();
    const stopHearing = backButton.subscribe(() => {
      onBack();
      return true;
    });
    const letGo = backButton.claim();
    return () => {
      stopHearing();
      letGo();
    };
  }, [isHeard, onBack]);
};
