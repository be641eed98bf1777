import { Easing, type SharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Milliseconds of a card's move to another place, and from its dismissal to the end of its record. */
export const animationDelay = 200;

const CURVE = Easing.inOut(Easing.ease);

/** Moves a value on the interface thread, and then calls back on the logic thread. */
export const animateByTime = (
  value: SharedValue<number>,
  target: number,
  whenDone?: () => void,
  duration = animationDelay,
) => {
  value.value = withTiming(target, { duration, easing: CURVE }, (finished) => {
    if (finished && whenDone) scheduleOnRN(whenDone);
  });
};
