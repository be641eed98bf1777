import { loadSignedOutScreen } from '@/account/guest/GuestNavigator';
import { SERVICE_KEYS } from '@/core/config/buildSettings';
import { bringScreen } from '@/core/lazyCode';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { store } from '@/core/store/holder';
import { initSentry } from '@/core/telemetry/crashReports';
import { analyticsException } from '@/core/telemetry/reports';
import { delay } from '@/measures/time';
import {
  configurePushNotification,
  createAlarmChannel,
  createPushNotificationChannel,
  tellOfEndedWork,
} from '@/notifications/localNotification';
import type { Platform } from '@/platform';
import { createApplication } from './createApplication';
import { loadChartScreen } from './navigation/screens';
import { App } from './shell/App';

/** Milliseconds for which the first screen waits for what is stored, and for the chart's code. */
const LONGEST_WAIT = 1000;

/** Milliseconds after which a newcomer has the first page. What the chart needs comes while they sign in. */
const TO_FIRST_PAGE = 2000;

const bringChart = (platform: Platform) =>
  Promise.all([bringScreen(loadChartScreen), platform.mapRenderer.prepare()]);

/** Who is signed in begins at the chart. */
const bringFirstScreen = async (platform: Platform) => {
  if (getIsLoggedIn(store().getState())) {
    await bringChart(platform);
  } else {
    await bringScreen(loadSignedOutScreen);
    delay(TO_FIRST_PAGE).then(() => bringChart(platform).catch(analyticsException));
  }
};

/** Sets up what has to be there before the first screen, and gives the component to draw. */
export const startApplication = async (platform: Platform) => {
  const { restored } = createApplication(platform);
  configurePushNotification();
  createPushNotificationChannel();
  createAlarmChannel();
  tellOfEndedWork();
  // The renderer's own log would fill the phone's; nobody reads it there.
  platform.startMapRenderer({ accessToken: SERVICE_KEYS.mapRenderer, onLog: () => true });
  initSentry(false);
  platform.onUncaughtError(analyticsException);
  // So the first screen comes in the user's colours, and drawing one without them holds nothing up.
  const isReady = restored.then(() => bringFirstScreen(platform)).catch(analyticsException);
  await Promise.race([isReady, new Promise((resolve) => setTimeout(resolve, LONGEST_WAIT))]);
  return App;
};
