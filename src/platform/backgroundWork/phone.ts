import { Platform } from 'react-native';
import type { BackgroundWork } from './backgroundWork';
import { backgroundWork as others } from './others';

/** Loaded when first used: few let the application work in the background. */
const load = async () => (await import('./android')).backgroundWork;

export const backgroundWork: BackgroundWork =
  Platform.OS === 'android'
    ? {
        show: async (kind, notice) => (await load()).show(kind, notice),
        end: async (kind) => (await load()).end(kind),
      }
    : others;
