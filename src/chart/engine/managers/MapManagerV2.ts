/*
 * Keeps chart areas on a card by way of relay calls, with a token asked for at the start of the
 * operation. initializeSDCard opens the manager: listing, renaming, deleting, checking and
 * downloading refuse to run before it, while adding an area and copying between devices need no
 * more than a token. Adding an area first registers the device and creates the card if this
 * manager hasn't registered it yet. Some failures leave as TelvarCustomError with a code of their
 * own, the others pass through as they came.
 */
import { MAX_LOOPS_TO_WAIT_FOR_TELVAR_ERROR } from '../constants';
import type { Corners } from '../relayCalls';
import {
  type ContentInfo,
  callCheckDeleteRegionStatus,
  callCheckRegionState,
  callCreateRegion,
  callCreateSdCard,
  callDeleteRegion,
  callGetRegions,
  callGetSdCard,
  callRenameRegion,
  callSdCardNewContentInfo,
  callSdCardNewContentInfoDetail,
  callSdCardStartDownload,
  callSdCardStartDownloadPause,
  callSdCardStartDownloadResume,
  callSdCardUpdateState,
  callSynchonizationProgress,
  callSynchronizationDelete,
  callSynchronizationStart,
} from '../relayCalls';
import { error as logError, responseCodeOf, TelvarCustomError, TelvarErrorCodes } from '../telvarErrors';
import type { TelvarInstance } from '../telvarState';
import { type CheckedLayers, DefaultMapsManager } from './DefaultMapsManager';
import { registerDevice } from './resourceCard';

/** Every layer that an area can have. */
const ALL_LAYERS = ['standard_vector', 'satellite_images', 'shaded_relief'];

/** A failure within the engine means to the user that nothing can be downloaded. */
const asDownloadError = (failure: unknown) =>
  (responseCodeOf(failure) ?? 0) >= 500
    ? new TelvarCustomError(TelvarErrorCodes.REGION_DOWNLOAD_ERROR, failure)
    : failure;

/** The storage of today: areas on a card of the device's own, for each user. */
export class MapManagerV2 extends DefaultMapsManager {
  /**
   * Set at the end of initializeSDCard and not reset afterwards. If the first registration fails
   * it stays false, and the guarded operations go on throwing NOT_INITIALIZED.
   */
  private initialized = false;
  /**
   * Known to this manager alone, so a new one asks the engine again. It also stays false after
   * initializeSDCard(false), which leaves the registration to addRegion.
   */
  private deviceregistered = false;

  private async registerThisDevice(authToken: string) {
    await registerDevice(authToken);
    this.deviceregistered = true;
  }

  /**
   * Creates a card only if the check for content answers 'create'; no content or any other word
   * ends it quietly. A failure of this first check lies outside the try and isn't wrapped.
   */
  private async createSDCard(authToken: string) {
    const content = await this.checkForNewContent(authToken);
    if (content?.whats_new !== 'create') {
      return;
    }
    try {
      await callCreateSdCard(authToken);
      // Within the same try, so a failure of this second check counts as INITIALIZE_SD_CARD_ERROR
      // too, although the card has been created by then.
      await this.checkForNewContent(authToken);
    } catch (failure) {
      throw new TelvarCustomError(TelvarErrorCodes.INITIALIZE_SD_CARD_ERROR, failure);
    }
  }

  /** Registering needs the internet. */
  override async initializeSDCard(register: boolean) {
    const token = await this.newToken();
    if (register) {
      try {
        await this.registerThisDevice(token);
        await this.createSDCard(token);
      } catch (failure) {
        logError('The card could not be initialized', failure);
        throw failure;
      }
    }
    this.initialized = true;
  }

  private checkInitialized() {
    if (!this.initialized) {
      throw new TelvarCustomError(TelvarErrorCodes.NOT_INITIALIZED);
    }
  }
  /**
   * The check comes before the token, so a manager that isn't open yet asks for nothing at all.
   */
  private async tokenOnceInitialized() {
    this.checkInitialized();
    return this.newToken();
  }

  override async getRegions() {
    return callGetRegions(await this.tokenOnceInitialized());
  }

  override async addRegion(description: string, bounds: Corners) {
    const token = await this.newToken();
    if (!this.deviceregistered) {
      // A failed registration is only logged and the card is tried all the same; the flag stays
      // false, so the next call tries again. A failure of createSDCard, however, ends the
      // operation before the area is created.
      await this.registerThisDevice(token).catch((failure) => logError('Not registered', failure));
      await this.createSDCard(token);
    }
    try {
      return await callCreateRegion(token, description, bounds);
    } catch (failure) {
      logError('No region', description, failure);
      throw failure;
    }
  }

  /** Looks for chart layers of the areas that are still to be fetched, and begins to fetch them. */
  override async checkLayers(regionId: string): Promise<CheckedLayers> {
    const token = await this.tokenOnceInitialized();
    try {
      await this.checkForNewContentIfNecessary(token);
      const updatedLayers = (await this.findNewContent(token))?.update;
      // No list, whether null or missing, starts no download and gives []. An empty list is a
      // failure. A filled one is downloaded by its ids: [{ id: 'standard_vector' }] sends
      // ['standard_vector'].
      if (updatedLayers) {
        if (updatedLayers.length === 0) {
          throw new TelvarCustomError(TelvarErrorCodes.REGION_DOWNLOAD_ERROR);
        }
        await callSdCardStartDownload(
          token,
          updatedLayers.map(({ id }) => id),
        );
      }
      // Read after the download was begun. The region is undefined if no area has this id.
      const region = (await callGetRegions(token)).find(({ id }) => id === regionId);
      return { region, updatedLayers: updatedLayers ?? [] };
    } catch (failure) {
      logError('No new layers', regionId, failure);
      // Waiting that ran out of attempts can be told by its message alone, hence the comparison of
      // texts. Every other failure goes on unchanged, the one thrown above for an empty list
      // included.
      throw failure instanceof Error && failure.message === MAX_LOOPS_TO_WAIT_FOR_TELVAR_ERROR
        ? new TelvarCustomError(TelvarErrorCodes.REGION_DOWNLOAD_ERROR)
        : failure;
    }
  }

  private async findNewContent(token: string): Promise<ContentInfo | undefined> {
    const info = await callSdCardNewContentInfo(token).catch((failure): undefined => {
      // It looks already, and its findings come below.
      if (responseCodeOf(failure) !== 303) {
        throw failure;
      }
    });
    // An empty list is truthy and returned at once, which checkLayers relies on to report it. A
    // null or missing update and the 303 above lead on to the detail call.
    return info?.update ? info : callSdCardNewContentInfoDetail(token);
  }

  override async renameRegion(id: string, description: string) {
    await callRenameRegion(await this.tokenOnceInitialized(), id, description);
  }

  /** Done when the engine has ended its work on it. */
  override async deleteRegion(id: string) {
    const token = await this.tokenOnceInitialized();
    await callDeleteRegion(token, id);
    await callCheckDeleteRegionStatus(token, id);
  }

  override async updatesAvailable() {
    const token = await this.tokenOnceInitialized();
    try {
      await callSdCardNewContentInfo(token);
      return 'update' in (await callSdCardNewContentInfoDetail(token));
    } catch (failure) {
      logError('No word of updates', failure);
      // A code of 500 or more becomes REGION_DOWNLOAD_ERROR with the failure inside; a 404, or a
      // failure without a code, stays what it is.
      throw asDownloadError(failure);
    }
  }

  /** Fetches every layer of all areas anew. */
  override async update() {
    const token = await this.tokenOnceInitialized();
    try {
      // Its answer isn't used, but a failure here keeps the download from being started.
      await callSdCardUpdateState(token);
      await callSdCardStartDownload(token, ALL_LAYERS);
      return true;
    } catch {
      // Unlike in resumeUpdate, every failure becomes a download error here, whatever its code.
      throw new TelvarCustomError(TelvarErrorCodes.REGION_DOWNLOAD_ERROR);
    }
  }

  override async getDownloadProgress() {
    const { update_state } = await callGetSdCard(await this.tokenOnceInitialized());
    const { total_packets, packets_loaded } = update_state;
    // Without packets the division would give no usable number, so nothing to load counts as done:
    // 0 packets give 100, and 40 of 160 give 25.
    return { progress: total_packets === 0 ? 100 : (packets_loaded / total_packets) * 100, update_state };
  }

  override async resumeUpdate() {
    const token = await this.tokenOnceInitialized();
    try {
      await callSdCardStartDownloadResume(token);
      return true;
    } catch (failure) {
      throw asDownloadError(failure);
    }
  }

  override async pauseUpdate() {
    await callSdCardStartDownloadPause(await this.tokenOnceInitialized());
    return true;
  }

  override async checkRegionSyncState(device: TelvarInstance) {
    return callCheckRegionState(await this.newToken(), device);
  }

  /** Copying that goes on already is as good. */
  override async startRegionSync(device: TelvarInstance) {
    const token = await this.newToken();
    try {
      await callSynchronizationStart(token, device);
    } catch (failure) {
      // A 303 ends the call normally. 404 and 422 get codes of their own, so that a caller can
      // tell a device that wasn't found from one that can't synchronize; a 500, for example,
      // passes unchanged.
      switch (responseCodeOf(failure)) {
        case 303:
          return;
        case 404:
          throw new TelvarCustomError(TelvarErrorCodes.REMOTE_DEVICE_NOT_FOUND, failure);
        case 422:
          throw new TelvarCustomError(TelvarErrorCodes.REMOTE_DEVICE_DOESNT_SUPPORT_SYNC, failure);
        default:
          throw failure;
      }
    }
  }

  override async getSyncProgress() {
    return callSynchonizationProgress(await this.newToken());
  }

  override async stopRegionSync(device: TelvarInstance) {
    await callSynchronizationDelete(await this.newToken(), device);
  }
}
