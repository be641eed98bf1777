import type { Ref } from 'react';
import {
  type AccessibilityActionEvent,
  Platform,
  ScrollView,
  type ScrollViewProps,
  View,
} from 'react-native';
import { i18n } from '@/i18n/texts';
import { getDayTimeSummary } from '@/measures/readable';

interface Slider {
  name: string;
  /** The chosen moment, in milliseconds since 1970. */
  time: number;
  /** Moves the strip by a number of hours, as a hand does it. */
  move: (hours: number) => void;
}

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

const sliderProps = ({ name, time, move }: Slider) => {
  const date = new Date(time);
  return {
    accessible: true,
    role: 'slider',
    'aria-label': name,
    'aria-valuetext': getDayTimeSummary(date.getDay(), date.getHours(), date.getMinutes(), i18n),
    accessibilityActions: ACTIONS,
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      move(nativeEvent.actionName === 'increment' ? 1 : -1),
  } as const;
};

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView>;
  /** What the strip is to those who can't see it. Without it they don't meet the strip. */
  slider?: Slider | undefined;
}

/** A strip of hours that a hand moves past a mark. */
export const HourStrip = ({ slider, style = { flex: 1 }, ...props }: Props) => {
  const strip = {
    horizontal: true,
    bounces: false,
    showsHorizontalScrollIndicator: false,
    scrollEventThrottle: 100,
    ...props,
  };
  if (Platform.OS === 'web') {
    // There the keyboard scrolls it.
    const keyboard = slider && { tabIndex: 0 as const, 'aria-valuenow': slider.time };
    return <ScrollView {...strip} {...(slider && sliderProps(slider))} {...keyboard} style={style} />;
  }
  // A phone's scroll view has neither name nor value, and Android lets nobody but itself move it.
  return (
    <View {...(slider && sliderProps(slider))} style={style}>
      <ScrollView {...strip} accessibilityElementsHidden importantForAccessibility="no-hide-descendants" />
    </View>
  );
};
