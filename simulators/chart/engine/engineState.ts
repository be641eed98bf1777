import type { ChartSettings } from '../settings/chartSettings';
import { initialSettings } from '../settings/chartSettings';
import type { Download } from './download';

export interface Region {
  id: string;
  description: string;
  /** Its outline as well-known text. */
  geometry: string;
  isDownloaded: boolean;
}

/** What an engine keeps on the device's disk. */
export interface EngineState {
  isRegistered: boolean;
  /** The card with the device's own charts has been made. */
  hasChartCard: boolean;
  /** Mounted cards of resources, by id. */
  resourceCards: string[];
  /** Of the styles on board; 0 until the first card of resources has been mounted. */
  stylesVersion: number;
  settings: ChartSettings;
  /** Codes of the kinds of chart objects that are not drawn. */
  hiddenKinds: string[];
  regions: Region[];
  regionsMade: number;
  download?: Download | undefined;
  /** Packets that did not arrive with the last download. */
  lostPackets: number;
  /** Addresses of the chartplotters whose engines this one is linked to. */
  chartplotters: string[];
}

export const initialState = (): EngineState => ({
  isRegistered: false,
  hasChartCard: false,
  resourceCards: [],
  stylesVersion: 0,
  settings: initialSettings(),
  hiddenKinds: [],
  regions: [],
  regionsMade: 0,
  lostPackets: 0,
  chartplotters: [],
});
