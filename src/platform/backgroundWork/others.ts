import type { BackgroundWork } from './backgroundWork';

/** A page runs for as long as it is open, and an iPhone decides by itself. */
export const backgroundWork: BackgroundWork = {
  show: async () => {},
  end: async () => {},
  onEnd: () => {},
  stayAwake: async () => {},
};
