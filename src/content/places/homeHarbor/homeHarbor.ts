import type { Position } from '@/chart/selection/selectedItem';
import type { RootState } from '@/core/store/types';

/** The public place that the user starts from, as the account carries it. */
export interface HomeHarbor {
  _id?: string;
  id?: string;
  name?: string;
  geometry?: { type?: 'Point'; coordinates: Position };
}

/** Nothing unless one is set: some answers name it by its bare id, which tells neither name nor position. */
export const getHomeHarborIsSet = (state: RootState): HomeHarbor | undefined => {
  const harbor = state.auth.user?.home_harbour;
  return typeof harbor === 'object' && harbor !== null ? harbor : undefined;
};
