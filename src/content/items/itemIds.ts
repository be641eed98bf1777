import { randomUuid } from '@/platform/randomUuid';

/** By which the cloud and chartplotters know an item as the same. */
export const generateSyncId = randomUuid;
