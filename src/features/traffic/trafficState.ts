import type { RootState } from '@/core/store/types';

/** Whether the chart shows other users of the application, and ships that send AIS. */
export const getIsTrafficEnabled = (state: RootState) => Boolean(state.radar.enabledTraffic);
export const getIsAISEnabled = (state: RootState) => Boolean(state.radar.enabledAIS);
export const getIsRadarEnabled = (state: RootState) => getIsTrafficEnabled(state) || getIsAISEnabled(state);
