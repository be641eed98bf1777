import { cancelled, delay } from '@/measures/time';
import type { UploadRequest } from '@/platform/uploads/sendFile';
import { DEBUG_BACKGROUND_UPLOADER_SIMULATOR_MOCKING_ERROR } from '../developer/switches';

const STEPS = DEBUG_BACKGROUND_UPLOADER_SIMULATOR_MOCKING_ERROR ? [20, 40] : [20, 40, 60, 80, 100];
const PAUSE = 500;

/** An upload without a server, for whoever works on what it leads to. */
export const simulateUpload = async ({ onPercentage, signal }: UploadRequest): Promise<number> => {
  for (const percentage of STEPS) {
    await delay(PAUSE);
    if (signal?.aborted) throw cancelled();
    onPercentage?.(percentage);
  }
  if (DEBUG_BACKGROUND_UPLOADER_SIMULATOR_MOCKING_ERROR) {
    throw new Error('mock error at percentage 40');
  }
  return 200;
};
