/*
 * Supplies three German traffic labels, all fixed text without placeholders.
 */
import type { Translation } from '..';

export const traffic = (): Translation => ({
  traffic: 'Verkehr',
  community_traffic: 'Community-Verkehr',
  ais: 'AIS',
});
