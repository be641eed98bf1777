import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { turnToWifi } from '../network/joinWifi';
import { leadOverWifi } from '../network/wifiManager';

const way = perRun(() => ({ isOverWifi: false }));

export const turnToUnits = (): AppThunk<Promise<void>> => (dispatch) => {
  way().isOverWifi = true;
  return dispatch(turnToWifi());
};

/** Whoever needs no unit any more needs the internet. What is on its way from them still comes. */
export const turnFromUnits = () => {
  if (way().isOverWifi) leadOverWifi(false);
  way().isOverWifi = false;
};
