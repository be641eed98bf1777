import { type ComponentType, useEffect, useState } from 'react';
import { LogBox } from 'react-native';
import { SERVICE_ADDRESSES } from '@/core/config';
import { IS_TEST_BUILD, SERVICES_ORIGIN } from '@/core/config/buildSettings';
import { faces } from '@/design/faces';
import { prepareLanguage } from '@/i18n/texts';
import { installPlatform } from '@/platform';
import { devicePlatform } from '@/platform/devicePlatform';
import { loadFonts } from '@/platform/fonts/fonts';
import { loadAtLast, ReplacedCode } from '@/platform/loadAtLast';
import { registerRootComponent } from '@/platform/root/root';

const platform = devicePlatform(SERVICE_ADDRESSES);
installPlatform(platform);
platform.splash.keep();
if (IS_TEST_BUILD) {
  LogBox.ignoreAllLogs();
}

/** Where a browser can't fetch the language's texts, English is there. */
const prepare = (language: string) => prepareLanguage(language).catch(() => {});

/** Nothing is lost yet where the page names an older version than its server has. The next one names that. */
const loadApplication = () =>
  loadAtLast(() => import('./startApplication')).catch(async (error) => {
    if (error instanceof ReplacedCode) await platform.scriptUpdater.restart();
    throw error;
  });

/** The phone's language comes first: some modules look texts up while they are loaded. */
const start = async () => {
  if (__DEV__) {
    (await import('@/platform/location/simulatedBoat')).goAboard(SERVICES_ORIGIN);
  }
  const fonts = loadFonts(faces);
  await Promise.all(platform.device.preferredLanguages().slice(0, 1).map(prepare));
  const [{ startApplication }] = await Promise.all([loadApplication(), fonts]);
  return startApplication(platform);
};
const started = start();

/** Keeps the launch picture until the application is there, and looks for newer scripts at every return. */
const Root = () => {
  const [App, setApp] = useState<ComponentType>();
  useEffect(() => {
    started.then((component) => setApp(() => component));
    return platform.appState.subscribe((isActive) => {
      if (isActive) {
        platform.scriptUpdater.fetchNewest().catch(() => {});
      }
    });
  }, []);
  return App ? <App /> : null;
};

registerRootComponent(Root);
