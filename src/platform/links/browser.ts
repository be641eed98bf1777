import { leaveUnasked } from '../backButton/leavePage';
import type { BoatRelay } from '../boatRelay/boatRelay';
import { openWifiPanel } from '../boatRelay/wifiPanel';
import { handOver } from '../files/browser';
import type { Links } from './links';
import { links as toolkitLinks } from './toolkit';

/** A file that is dropped on the page comes as one that another application of the phone hands over. */
const hearDrops = (listener: (address: string) => void) => {
  const take = (event: DragEvent) => {
    if (event.dataTransfer?.types.includes('Files')) {
      // Else the browser would leave the application for the file.
      event.preventDefault();
      if (event.type === 'drop') {
        [...event.dataTransfer.files].map(handOver).forEach(listener);
      }
    }
  };
  window.addEventListener('dragover', take);
  window.addEventListener('drop', take);
  return () => {
    window.removeEventListener('dragover', take);
    window.removeEventListener('drop', take);
  };
};

/** Android's panels, of which the simulated boat brings the one for its Wi-Fi. */
const openPanel = async (intent: string, { wifiPanel }: BoatRelay) => {
  if (intent.endsWith('.WIFI')) {
    openWifiPanel(await wifiPanel());
  } else {
    await toolkitLinks.openAndroidPanel(intent);
  }
};

export const createLinks = (boat: BoatRelay): Links => ({
  ...toolkitLinks,
  dial: (number) => leaveUnasked(() => toolkitLinks.dial(number)),
  // The Wi-Fi is all that a phone aboard lets one set.
  openSettings: async () => openWifiPanel(await boat.wifiPanel()),
  openAndroidPanel: (intent) => openPanel(intent, boat),
  subscribe(listener) {
    const stops = [toolkitLinks.subscribe(listener), hearDrops(listener)];
    return () => {
      for (const stop of stops) stop();
    };
  },
});
