import { AppState } from 'react-native';
import type { AppStates } from './appState';

export const appState: AppStates = {
  isActive: () => AppState.currentState === 'active',
  subscribe(listener) {
    const subscription = AppState.addEventListener('change', (state) => listener(state === 'active'));
    return () => subscription.remove();
  },
};
