import { Platform } from 'react-native';
import type { BackgroundWork } from './backgroundWork';
import { backgroundWork as others } from './others';

let tellEnd: Parameters<BackgroundWork['onEnd']>[0] = () => {};

/** Loaded when first used: few let the application work in the background. */
const load = async () => {
  const { backgroundWork } = await import('./android');
  backgroundWork.onEnd(tellEnd);
  return backgroundWork;
};

export const backgroundWork: BackgroundWork =
  Platform.OS === 'android'
    ? {
        show: async (kind, notice) => (await load()).show(kind, notice),
        end: async (kind) => (await load()).end(kind),
        onEnd(listener) {
          tellEnd = listener;
        },
        stayAwake: async (isNeeded) => (await load()).stayAwake(isNeeded),
      }
    : others;
