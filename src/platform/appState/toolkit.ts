import { AppState, Platform } from 'react-native';
import { minutes } from '@/measures/time/amounts';
import { forgetTimeZone } from '@/measures/time/timeZone';
import type { AppStates } from './appState';

export const appState: AppStates = {
  isActive: () => AppState.currentState === 'active',
  subscribe(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
    return () => subscription.remove();
  },
  hearVisits(listener) {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state !== 'inactive') listener(state === 'active');
    });
    return () => subscription.remove();
  },
};

if (Platform.OS !== 'web') {
  const look = () => {
    if (appState.isActive()) {
      forgetTimeZone();
    }
  };
  // Before anybody else hears of the return, and draws what the clock shows.
  appState.subscribe(look);
  setInterval(look, minutes(1));
}
