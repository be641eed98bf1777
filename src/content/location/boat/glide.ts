/*
 * Describes a change of several numbers over time as plain data and works out where they are at a
 * given moment. Nothing here runs by itself: the caller supplies the time.
 */
import { Easing } from 'react-native';

/** Numbers on their way to others. Times are milliseconds. */
export interface Glide {
  from: readonly number[];
  to: readonly number[];
  start: number;
  duration: number;
  ease: (share: number) => number;
}

export const easeInOut = Easing.inOut(Easing.ease);
export const { linear } = Easing;

export const resting = (at: readonly number[]): Glide => ({
  from: at,
  to: at,
  start: 0,
  duration: 0,
  ease: linear,
});

export const isOver = ({ start, duration }: Glide, now: number) => now >= start + duration;

export const valuesAt = (glide: Glide, now: number): readonly number[] => {
  const { from, to, start, duration, ease } = glide;
  // Returns the exact target, free of rounding, and keeps a duration of 0 from reaching the
  // division below.
  if (isOver(glide, now)) {
    return to;
  }
  const share = ease((now - start) / duration);
  return to.map((value, index) => {
    // A number without a start stands at its target. From 10 to 20, a quarter of the way gives
    // 12.5 when linear.
    const first = from[index] ?? value;
    return first + (value - first) * share;
  });
};
