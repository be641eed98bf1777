import { hearWifiPanel, isWifiPanelOpen } from '../boatRelay/wifiPanel';
import type { AppStates } from './appState';
import { appState as toolkitState } from './toolkit';

/** As on a phone, the application isn't in front while its user picks a Wi-Fi. */
const isActive = () => toolkitState.isActive() && !isWifiPanelOpen();

const subscribe: AppStates['subscribe'] = (listener) => {
  const tell = () => listener(isActive());
  const stops = [toolkitState.subscribe(tell), hearWifiPanel(tell)];
  return () => {
    for (const stop of stops) stop();
  };
};

export const appState: AppStates = { isActive, subscribe, hearVisits: subscribe };
