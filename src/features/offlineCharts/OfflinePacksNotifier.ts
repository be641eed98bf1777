import { OfflinePackMode } from '@/chart/engine/telvarState';
import { devWarn } from '@/core/liveLog/developmentLog';
import type { TextKey, TextParameters } from '@/i18n/texts';
import { platform } from '@/platform';
import { type Awaited, OFFLINE_CHARTS, type OfflinePack } from './offlinePack';
import { updateProgressBarValue } from './progressNotification';

/** The description is a key as well, or what the engine says. */
type Message = (title: TextKey, description: string, parameters: TextParameters) => void;

/** Hears what becomes of the areas. */
export interface OfflinePacksListener {
  /** Something about the areas is no longer as it was published. */
  onProgress(): void;
  /** Megabytes. */
  onUsedSpace(size: number): void;
  onInfoMessage: Message;
  onErrorMessage: Message;
  /** What goes on with all of them together. */
  onOfflinePackModeChanged(mode: OfflinePackMode): void;
  /** Its download has begun. */
  onSuccess(pack: OfflinePack): void;
  /** Its download could not begin. It does by itself once there is what the line lacks. */
  onError(failure: unknown, pack: OfflinePack, lacked?: Awaited): void;
}

/** Bytes of all files in a folder, and in those within it. */
const sizeOf = async (folder: string): Promise<number> => {
  const entries = await platform().files.list(folder);
  const sizes = await Promise.all(
    entries.map(({ name, isFolder, size }) => (isFolder ? sizeOf(`${folder}/${name}`) : size)),
  );
  return sizes.reduce((sum, size) => sum + size, 0);
};

export class OfflinePacksNotifier {
  private folder = '';
  private tenth = 0;

  constructor(readonly listener: OfflinePacksListener) {}

  setPacksFolder(folder: string) {
    this.folder = folder.replace(/\/$/, '');
  }

  /** Megabytes. The engine makes the folder with the first area. */
  private async getOfflineMapsUsedSize(): Promise<number> {
    const isThere = await platform().files.exists(this.folder);
    return isThere ? (await sizeOf(this.folder)) * OFFLINE_CHARTS.BYTE_TO_MB : 0;
  }

  notifyUsedSpaceMessage() {
    this.getOfflineMapsUsedSize().then(
      (size) => this.listener.onUsedSpace(size),
      (error) => devWarn('The size of the charts is unknown', error),
    );
  }

  /** Of the running download, in per cent. */
  notifyProgress(progress: number) {
    this.listener.onProgress();
    // Reading the whole folder takes a while.
    const tenth = Math.round(progress / 10);
    if (tenth !== this.tenth) {
      this.tenth = tenth;
      this.notifyUsedSpaceMessage();
    }
    updateProgressBarValue(progress);
  }

  notifyInfoMessage(title: TextKey, description: string, parameters: TextParameters = {}) {
    this.listener.onInfoMessage(title, description, parameters);
  }
  notifyErrorMessage(title: TextKey, description: string, parameters: TextParameters = {}) {
    this.listener.onErrorMessage(title, description, parameters);
  }

  notifyOnReady = () => this.listener.onOfflinePackModeChanged(OfflinePackMode.READY);
  notifyOnDownload = () => this.listener.onOfflinePackModeChanged(OfflinePackMode.DOWNLOADING);
  notifyOnSync = () => this.listener.onOfflinePackModeChanged(OfflinePackMode.EXPORTING);
}
