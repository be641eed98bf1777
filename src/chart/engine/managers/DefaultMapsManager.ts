import { ageOf } from '@/measures/time';
import { MOBILE_SD_CARD_NAME, TIME_TO_CHECK_FOR_NEW_CONTENT } from '../constants';
import type { CardSyncProgress, ChartLayer, Corners, Region, RegionStates, UpdateState } from '../relayCalls';
import { callCheckForNewContent, type NewContent } from '../relayCalls';
import { log } from '../telvarErrors';
import type { TelvarInstance } from '../telvarState';
import { mountResources } from './resourceCard';

/** Gives a fresh token for the engine's relay. */
export type TokenGetter = () => Promise<string>;

export interface CheckedLayers {
  region?: Region;
  /** Those whose download has begun. */
  updatedLayers: ChartLayer[];
}
export interface DownloadProgress {
  /** Per cent, not rounded. */
  progress: number;
  update_state: UpdateState;
}

const notImplemented = async (method: string): Promise<never> => {
  throw new Error(`Method ${method} not implemented.`);
};

/** Manages the charts that the engine keeps on this device. Each kind of storage does what it can of it. */
export class DefaultMapsManager {
  private _newToken?: TokenGetter;
  private _checkForNewContentTime = Date.now();

  /** The first getter stays. */
  initialize(getToken: TokenGetter) {
    this._newToken ??= getToken;
  }

  /** One token serves all calls of an operation. */
  protected async newToken(): Promise<string> {
    if (!this._newToken) {
      throw new Error('The maps manager is used before it was initialized');
    }
    return this._newToken();
  }

  /** What is new for this device's own card. */
  async checkForNewContent(authToken: string): Promise<NewContent | undefined> {
    const { new_content_available } = await callCheckForNewContent(authToken);
    this._checkForNewContentTime = Date.now();
    log(...new_content_available.map(({ sku_code }) => sku_code));
    return new_content_available.find(({ sku_code }) => sku_code === MOBILE_SD_CARD_NAME);
  }

  async checkForNewContentIfNecessary(authToken: string) {
    const isDue = ageOf(this._checkForNewContentTime) > TIME_TO_CHECK_FOR_NEW_CONTENT;
    return isDue ? this.checkForNewContent(authToken) : undefined;
  }

  async mountSdCardForResources(folder: string, key: string) {
    await mountResources(await this.newToken(), folder, key);
  }

  initializeSDCard(_register: boolean): Promise<void> {
    return notImplemented('initializeSDCard');
  }
  addRegion(_description: string, _bounds: Corners): Promise<string> {
    return notImplemented('addRegion');
  }
  checkLayers(_regionId: string): Promise<CheckedLayers> {
    return notImplemented('checkLayers');
  }
  renameRegion(_id: string, _description: string): Promise<void> {
    return notImplemented('renameRegion');
  }
  deleteRegion(_id: string): Promise<void> {
    return notImplemented('deleteRegion');
  }
  updatesAvailable(): Promise<boolean> {
    return notImplemented('updatesAvailable');
  }
  update(): Promise<boolean> {
    return notImplemented('update');
  }
  getDownloadProgress(): Promise<DownloadProgress> {
    return notImplemented('getDownloadProgress');
  }
  getRegions(): Promise<Region[]> {
    return notImplemented('getRegions');
  }
  resumeUpdate(): Promise<boolean> {
    return notImplemented('resumeUpdate');
  }
  pauseUpdate(): Promise<boolean> {
    return notImplemented('pauseUpdate');
  }
  checkRegionSyncState(_device: TelvarInstance): Promise<RegionStates> {
    return notImplemented('checkRegionSyncState');
  }
  startRegionSync(_device: TelvarInstance): Promise<void> {
    return notImplemented('startRegionSync');
  }
  getSyncProgress(): Promise<CardSyncProgress[]> {
    return notImplemented('getSyncProgress');
  }
  stopRegionSync(_device: TelvarInstance): Promise<void> {
    return notImplemented('stopRegionSync');
  }
}
