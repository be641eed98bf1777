import { useCallback, useEffect } from 'react';
import { useSharedValue, withSpring } from 'react-native-reanimated';

/** How far a choice is filled, from 0 to 1. It springs after its value, or at once by `fill`. */
export const useFilling = (value: boolean) => {
  const filling = useSharedValue(value ? 1 : 0);
  const fill = useCallback(
    (isOn: boolean) => {
      filling.value = withSpring(isOn ? 1 : 0);
    },
    [filling],
  );
  useEffect(() => fill(value), [value, fill]);
  return { filling, fill };
};
