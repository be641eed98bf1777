import type { KeyboardEvent, ReactNode } from 'react';
import { type AccessibilityActionEvent, Platform, StyleSheet, View } from 'react-native';
import { useFocusRing } from '../touch/focusRing';
import { THUMB_SIZE } from './sliderStyles';
import type { SliderRange } from './sliderValues';

export interface ThumbTexts {
  accessibilityLabel?: string;
  /** The value as its owner shows it, with its unit. */
  'aria-valuetext'?: string;
}

interface Props extends ThumbTexts {
  range: SliderRange;
  value: number;
  /** Its place on the track, from 0 to 1. */
  place: number;
  disabled: boolean;
  /** Moves the thumb without a finger, by a number of steps. */
  onSteps: (steps: number) => void;
  children: ReactNode;
}

const KEYS: Readonly<Record<string, number>> = {
  ArrowRight: 1,
  ArrowUp: 1,
  ArrowLeft: -1,
  ArrowDown: -1,
  PageUp: 10,
  PageDown: -10,
  End: Number.POSITIVE_INFINITY,
  Home: Number.NEGATIVE_INFINITY,
};

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

const valueIn = ({ min, max }: SliderRange, value: number) => ({
  'aria-valuemin': min,
  'aria-valuemax': max,
  'aria-valuenow': value,
});
/** Phones know whole numbers only, and an iPhone tells them as shares of the largest. */
const shareAt = (place: number) => valueIn({ min: 0, max: 100 }, Math.round(100 * place));

/** What keyboards and screen readers hold of a thumb. */
export const ThumbHandle = ({ range, value, place, disabled, onSteps, children, ...texts }: Props) => {
  const ring = useFocusRing();
  const keyboard = {
    onKeyDown: (event: KeyboardEvent) => {
      const steps = KEYS[event.key];
      if (steps === undefined || disabled) return;
      event.preventDefault();
      onSteps(steps);
    },
  };
  return (
    <View
      {...texts}
      {...keyboard}
      accessible
      role="slider"
      {...(Platform.OS === 'web' ? valueIn(range, value) : shareAt(place))}
      aria-disabled={disabled}
      tabIndex={disabled ? -1 : 0}
      accessibilityActions={ACTIONS}
      onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) => {
        if (!disabled) onSteps(nativeEvent.actionName === 'increment' ? 1 : -1);
      }}
      onFocus={ring.onFocus}
      onBlur={ring.onBlur}
      style={[styles.handle, ring.style, { left: `${100 * place}%` }]}
    >
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  handle: {
    position: 'absolute',
    top: 4,
    width: THUMB_SIZE,
    height: THUMB_SIZE,
    borderRadius: THUMB_SIZE / 2,
    pointerEvents: 'box-none',
  },
});
