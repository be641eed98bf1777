import type { AccessibilityActionEvent } from 'react-native';
import { i18n } from '@/i18n/texts';
import { getDayTimeSummary } from '@/measures/readable';

const ACTIONS = [{ name: 'increment' }, { name: 'decrement' }];

/** What a strip of hours is to those who can't see it: a slider that tells the chosen moment, and moves by an hour. */
export const hourSlider = (name: string, time: number, move: (hours: number) => void) => {
  const date = new Date(time);
  return {
    accessible: true,
    role: 'slider',
    tabIndex: 0,
    'aria-label': name,
    'aria-valuenow': time,
    'aria-valuetext': getDayTimeSummary(date.getDay(), date.getHours(), date.getMinutes(), i18n),
    accessibilityActions: ACTIONS,
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      move(nativeEvent.actionName === 'increment' ? 1 : -1),
  } as const;
};
