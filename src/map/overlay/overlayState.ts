import type { RootState } from '@/app/store/types';

/** What lies over the map: one root mode, until the stack of modes is built. */
const HOME = { rootMode: 'ROOT_MODE/ACTIVITY' };

export const getOverlayMode = (_state: RootState): { rootMode: string; editLocationMode?: unknown } => HOME;
