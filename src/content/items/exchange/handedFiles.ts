import { closableAlert } from '@/core/dialogs/dialog';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { FolderEntry } from '@/platform/files/files';
import { documentText } from '@/platform/xml/documentText';

// GPX files that other applications have handed over. They lie in a folder of ours until something has come of them.

/** Bytes of a file that nobody has just handed over. */
export const MAX_FILE_SIZE = 2_097_152;

export interface HandedFile extends Pick<FolderEntry, 'name' | 'size'> {
  path: string;
}

const isGpx = (name: string) => name.toLowerCase().endsWith('.gpx');

/** iPhones put what is opened with the application into a folder of their own. */
const folder = async () => {
  const { files, device } = platform();
  const inbox = `${files.documents}/Inbox`;
  return device.os === 'ios' && (await files.exists(inbox)) ? inbox : files.documents;
};

export const lastSegment = (address: string) => address.slice(address.lastIndexOf('/') + 1);

/** Who hands a file over names it as well, and could name another folder by that. */
const plainName = (address: string) => {
  try {
    const name = decodeURIComponent(lastSegment(address));
    return /^[^./\\:][^/\\:]*$/.test(name) && isGpx(name) ? name : undefined;
  } catch {
    return undefined;
  }
};

/** Takes a file in by the address under which Android gives it, and tells its name here. */
export const takeIn = async (address: string): Promise<string> => {
  const { files } = platform();
  const inside = await folder();
  const given = plainName(address);
  const isFree = given !== undefined && !(await files.exists(`${inside}/${given}`));
  const name = isFree ? given : `${Date.now()}.gpx`;
  await files.copy(address, `${inside}/${name}`);
  return name;
};

/** Newest first. */
export const listHandedFiles = async (): Promise<HandedFile[]> => {
  const inside = await folder();
  const entries = await platform().files.list(inside);
  return entries
    .filter(({ name, isFolder }) => !isFolder && isGpx(name))
    .sort((one, other) => other.modified - one.modified)
    .map(({ name, size }) => ({ name, size, path: `${inside}/${name}` }));
};

const KB = 1024;
const MB = 1024 * KB;
const partCount = (size: number) => {
  if (size < 100 * KB) return 10;
  if (size < MB / 2) return 100;
  return size < MB ? 200 : 350;
};

/** Android's bridge takes no large file at once. A letter may lie in two parts, so they are read as one text. */
const readInParts = async ({ path, size }: HandedFile) => {
  const length = Math.ceil(size / partCount(size));
  const starts = Array.from({ length: Math.ceil(size / length) || 0 }, (_, index) => index * length);
  const parts = await Promise.all(starts.map((start) => platform().files.readBytes(path, { start, length })));
  const bytes = new Uint8Array(size);
  for (const [index, part] of parts.entries()) {
    bytes.set(part, index * length);
  }
  return bytes;
};

export const readHandedFile = async (file: HandedFile): Promise<string> => {
  const { device, files } = platform();
  return documentText(await (device.os === 'ios' ? files.readBytes(file.path) : readInParts(file)));
};

/** A file, or what it is to be compared with, can't be read. */
export const tellFailure = (error: unknown) => {
  closableAlert(t('import_errors'), t('gpx_import_failed'));
  dispatchCatchError(error);
};
