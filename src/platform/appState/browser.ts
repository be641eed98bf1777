import { hearWifiPanel, isWifiPanelOpen } from '../boatRelay/wifiPanel';
import type { AppStates } from './appState';
import { appState as toolkitState } from './toolkit';

/** As on a phone, the application isn't in front while its user picks a Wi-Fi. */
export const appState: AppStates = {
  isActive: () => toolkitState.isActive() && !isWifiPanelOpen(),
  subscribe(listener) {
    const tell = () => listener(appState.isActive());
    const stops = [toolkitState.subscribe(tell), hearWifiPanel(tell)];
    return () => {
      for (const stop of stops) stop();
    };
  },
};
