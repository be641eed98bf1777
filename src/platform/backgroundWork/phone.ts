import { Platform } from 'react-native';
import type { BackgroundWork } from './backgroundWork';
import { backgroundWork as others } from './others';

let tellEnd: Parameters<BackgroundWork['onEnd']>[0] = () => {};

/** Milliseconds: the first screen goes before. */
const UNTIL_TIDY = 3000;

/** Loaded when first used, or to end what an earlier run has left over. */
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
          setTimeout(() => load().catch(() => {}), UNTIL_TIDY);
        },
        stayAwake: async (isNeeded) => (await load()).stayAwake(isNeeded),
      }
    : others;
