import { SERVICE_KEYS } from '@/core/config/buildSettings';
import { initSentry } from '@/core/telemetry/crashReports';
import { analyticsException } from '@/core/telemetry/reports';
import { configurePushNotification, createPushNotificationChannel } from '@/notifications/localNotification';
import type { Platform } from '@/platform';
import { createApplication } from './createApplication';
import { App } from './shell/App';

/** Sets up what has to be there before the first screen, and gives the component to draw. */
export const startApplication = (platform: Platform) => {
  createApplication(platform);
  configurePushNotification();
  createPushNotificationChannel();
  // The renderer's own log would fill the phone's; nobody reads it there.
  platform.startMapRenderer({ accessToken: SERVICE_KEYS.mapRenderer, onLog: () => true });
  initSentry(false);
  platform.onUncaughtError(analyticsException);
  return App;
};
