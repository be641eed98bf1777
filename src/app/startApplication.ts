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
import { hearLinks } from './incomingLinks/hearLinks';
import { loadChartScreen } from './navigation/screens';
import { App } from './shell/App';

/** Milliseconds from the start for which the first screen waits for its code. */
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
  const isLate = delay(LONGEST_WAIT);
  const { restored } = createApplication(platform);
  hearLinks();
  configurePushNotification();
  createPushNotificationChannel();
  createAlarmChannel();
  tellOfEndedWork();
  // The renderer's own log would fill the phone's; nobody reads it there.
  platform.startMapRenderer({ accessToken: SERVICE_KEYS.mapRenderer, onLog: () => true });
  initSentry(false);
  platform.onUncaughtError(analyticsException);
  // However long it takes: the last run's knowledge would take the place of what the screens have brought to the store.
  await restored.catch(analyticsException);
  await Promise.race([bringFirstScreen(platform).catch(analyticsException), isLate]);
  return App;
};
