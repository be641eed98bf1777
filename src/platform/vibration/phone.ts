import { Vibration } from 'react-native';
import type { Vibrate } from './vibration';

export const vibrate: Vibrate = (durations) =>
  Vibration.vibrate(typeof durations === 'number' ? durations : [...durations]);
