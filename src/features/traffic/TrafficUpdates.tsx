import { useEffect } from 'react';
import { store } from '@/core/store/holder';
import { RadarBroadcastHandler } from './liveTraffic';

/** Hears of the vessels around for as long as the chart is there. Draws nothing. */
export const TrafficUpdates = () => {
  useEffect(() => {
    const handler = new RadarBroadcastHandler(store());
    return () => handler.stop();
  }, []);
  return null;
};
