import { useEffect, useState } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { platform } from '@/platform';

/** How far the keyboard lifts what stands at the lower edge of the map. Over another screen it lifts nothing. */
export const useKeyboardLift = (): number => {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const { keyboard } = platform();
    const stopShown = keyboard.onShown((top) =>
      setHeight(navigationUtils.getCurrentRoute() === 'MapWrapperScreen' ? keyboard.windowHeight() - top : 0),
    );
    const stopHidden = keyboard.onHidden(() => setHeight(0));
    return () => {
      stopShown();
      stopHidden();
    };
  }, []);
  return height;
};
