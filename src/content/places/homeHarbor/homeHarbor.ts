import type { HomeHarbor } from '@/core/session/user';
import type { RootState } from '@/core/store/types';

/** Nothing unless one is set: some answers name it by its bare id, which tells neither name nor position. */
export const getHomeHarborIsSet = (state: RootState): HomeHarbor | undefined => {
  const harbor = state.auth.user?.home_harbour;
  return typeof harbor === 'object' && harbor !== null ? harbor : undefined;
};
