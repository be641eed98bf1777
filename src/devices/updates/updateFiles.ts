import { SERVICES_ORIGIN } from '@/core/config/buildSettings';
import { MOCK_PRODUCT_SERVER } from '@/core/developer/switches';
import { fileSize } from '@/core/transfers/fileSize';
import { platform } from '@/platform';
import { isTrollingUpdate, type ManifestEntry } from './manifest';

// Where new software lies on the phone. Paths count from the application's own folder.

/** For chartplotters, and for what the newer platform updates itself by. */
const UPDATE_FOLDER = 'MFDUpdate';
const TROLLING_FOLDER = 'TRUpdate';
/** By this name a unit of the newer platform asks for the archive, whatever the phone calls it. */
export const DEFAULT_OTA_ZIP_FILE = 'ota_ab.zip';
export const DEFAULT_CONFIG_JSON_FILE = 'config-ab.json';

export const fullPathToLocalFileUrl = (path: string) => `${platform().files.documents}/${path}`;

export const getBasenameFromUrl = (url: string) => url.slice(url.lastIndexOf('/') + 1);
/** A name without a dot is all ending. */
const withoutEnding = (name: string) => name.slice(0, Math.max(0, name.lastIndexOf('.')));
const getAutoUpdateName = (name: string) => `${withoutEnding(name)}.auto.upd`;
const getAutoUpdateNameForTrolling = (name: string) => `tm_update_${withoutEnding(name)}.swup`;
export const getUpdateFileNameFromUrl = (url: string) => getAutoUpdateName(getBasenameFromUrl(url));

export const getUpdateLocalPathFromUrl = (url: string) => `${UPDATE_FOLDER}/${getUpdateFileNameFromUrl(url)}`;
export const getTrollingUpdateLocalPathFromUrl = (url: string) =>
  `${TROLLING_FOLDER}/${getAutoUpdateNameForTrolling(getBasenameFromUrl(url))}`;

/** Of the archive, by its own name, or of what a unit reads first. */
export const getZorvikUpdateRelativePath = (file: string) => `${UPDATE_FOLDER}/${file}`;
export const getZorvikUpdateAbsolutePath = (file: string) =>
  fullPathToLocalFileUrl(getZorvikUpdateRelativePath(file));

/** A build may be for a cloud that speaks plainly, as the simulated one does. */
const isOurCloud = (url: string) => url.startsWith(`${SERVICES_ORIGIN}/`);

/** The makers' list still has old addresses, which nobody should fetch software from. */
export const getHttpsUrl = (url: string) =>
  MOCK_PRODUCT_SERVER || isOurCloud(url) || url.startsWith('https') ? url : url.replace('http', 'https');

/** Whether the phone has a file, and it is the one that the makers offer. */
export const isFileWhole = async (path: string, sha1: string) => {
  const { files } = platform();
  return (await files.exists(path)) && (await files.sha1sum(path)) === sha1.toLowerCase();
};

export const localPathOf = (update: ManifestEntry) =>
  (isTrollingUpdate(update) ? getTrollingUpdateLocalPathFromUrl : getUpdateLocalPathFromUrl)(update.File);
/** Whether the phone has the file whole. Its download has looked into it. */
export const isDeviceUpdateCached = async (update: ManifestEntry) =>
  (await fileSize(localPathOf(update))) === Number(update.Size);

/** Bytes that the phone keeps for itself. */
const MARGIN = 10_000_000;

/** Bytes that it takes to fetch an update. */
export const spaceFor = ({ Size }: Pick<ManifestEntry, 'Size'>) => Number(Size) + MARGIN;

export const hasEnoughSpaceForUpdate = async (update: Pick<ManifestEntry, 'Size'>) => {
  const freeSpaceSize = await platform().files.freeSpace();
  const requireSize = spaceFor(update);
  return freeSpaceSize < requireSize
    ? { result: false as const, meta: { requireSize, freeSpaceSize } }
    : { result: true as const };
};
