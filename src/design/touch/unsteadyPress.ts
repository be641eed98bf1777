import type { GestureResponderEvent } from 'react-native';

/** An unsteady hand comes down twice, at nearly the same spot. */
const WINDOW_MS = 300;
const REACH = 30;

interface Press {
  x: number;
  y: number;
  at: number;
  timeStamp: number;
  on: unknown;
}
const latest: { press?: Press } = {};

const isSoonAfter = (time: number, last: number) => time >= last && time - last < WINDOW_MS;

/**
 * Whether a press at a spot of the screen is the rest of the last one: that has changed the screen, and now
 * something else lies under the finger, which nobody wanted to press. `age` is the time since the finger came down.
 * A busy page may hear of the second press late, so `timeStamp` counts too: the browser's own, by a clock of its own
 * that may be minutes behind.
 */
export const isUnsteadyPress = (
  x: number,
  y: number,
  on: unknown,
  age = 0,
  timeStamp = Number.NaN,
): boolean => {
  const at = performance.now() - age;
  const { press } = latest;
  const isRest =
    press !== undefined &&
    press.on !== on &&
    (isSoonAfter(at, press.at) || isSoonAfter(timeStamp, press.timeStamp)) &&
    Math.hypot(x - press.x, y - press.y) < REACH;
  if (!isRest) {
    latest.press = { x, y, at, timeStamp, on };
  }
  return isRest;
};

/** The same for the press of a control. Keys and screen readers press it without a finger, and are never unsteady. */
export const isUnsteadyTouch = ({ nativeEvent }: Partial<GestureResponderEvent>, on: unknown): boolean =>
  // In a browser, Enter on anything but a button brings the plain event of the key.
  nativeEvent !== undefined &&
  Reflect.get(nativeEvent, 'detail') !== 0 &&
  // On a phone there is no such time, and a program's event may have 0.
  isUnsteadyPress(
    nativeEvent.pageX,
    nativeEvent.pageY,
    on,
    0,
    Reflect.get(nativeEvent, 'timeStamp') || undefined,
  );
