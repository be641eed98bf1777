import { getConnectivity } from '@/core/deviceState/connectivity';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { forceLocalNetworkTraffic, leadOverWifi } from '../network/wifiManager';

const way = perRun(() => ({ isOverWifi: false }));

/** Android goes over mobile data where the boat's Wi-Fi leads to no internet, and reaches no unit by that. */
export const turnToUnits = (): AppThunk<Promise<void>> => async (_dispatch, getState) => {
  way().isOverWifi = true;
  if (getConnectivity(getState()).type !== 'wifi') await forceLocalNetworkTraffic(true, true).catch(() => {});
};

/** Whoever needs no unit any more needs the internet. What is on its way from them still comes. */
export const turnFromUnits = () => {
  if (way().isOverWifi) leadOverWifi(false);
  way().isOverWifi = false;
};
