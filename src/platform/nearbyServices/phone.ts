/*
 * Loads the native implementation only once something is browsed or published, and hands the call
 * on unchanged.
 */
import { startLater } from '../startLater';
import type { NearbyServices } from './nearbyServices';

export const nearbyServices: NearbyServices = {
  browse: (type, listener) => startLater(async () => (await import('./native')).browse(type, listener)),
  publish: async (service) => (await import('./native')).publish(service),
};
