import type { Platform } from '@/platform';
import { platform } from '@/platform';
import type { ProductAnalytics } from '@/platform/telemetry/telemetry';
import { IS_TEST_BUILD } from '../config/buildSettings';
import { TOKENS } from '../config/edition';

export const SegmentLifeCycleEvents = {
  ApplicationInstalled: 'Application Installed',
  ApplicationOpened: 'Application Opened',
  ApplicationBackgrounded: 'Application Backgrounded',
} as const;

/** Each run has its own platform. Its store, which everything else of a run hangs on, doesn't stand yet at the set-up. */
const clients = new WeakMap<Platform, ProductAnalytics>();

/** Nothing before `segmentSetup`. */
export const getAnalyticsInstance = () => clients.get(platform());

export const segmentSetup = () => {
  const system = platform().device.os === 'ios' ? 'IOS' : 'ANDROID';
  const writeKey = TOKENS[`SEGMENT_ACCESSTOKEN_${system}${IS_TEST_BUILD ? '_STAGE' : ''}`];
  clients.set(platform(), platform().telemetry.createProductAnalytics(writeKey));
};
