import { fileSize } from '@/core/transfers/fileSize';
import { platform } from '@/platform';
import type { MotorUpdate } from '../manifest';
import { getHttpsUrl } from '../updateFiles';

/** Its headers let it end with the application. Begun anew after a restart, it would mix with the user's next try. */
const downloadTo = (url: string, destination: string) =>
  new Promise<void>((resolve, reject) => {
    platform()
      .downloads.start({ id: 'PellarFirmware', url, destination, headers: {} })
      .listen({ onDone: resolve, onError: reject });
  });

/** Brings the older motor's firmware to the phone. Answers its path, once it is known to be whole. */
export const downloadFirmware = async ({ File, Size, sha1, SWVersion }: MotorUpdate) => {
  // It names a file of ours.
  if (/[/\\]/.test(SWVersion)) {
    throw new Error(`${SWVersion} is no version`);
  }
  const { files } = platform();
  const folder = `${files.documents}/PellarFirmware`;
  const path = `${folder}/${SWVersion}.SWUP`;
  await files.makeFolder(folder);
  await downloadTo(encodeURI(getHttpsUrl(File)), path);
  const size = await fileSize(path);
  if (size !== Number(Size)) {
    throw new Error(`save file size ${size} is not same as expected ${Size}`);
  }
  if ((await files.sha1sum(path)) !== sha1) {
    throw new Error('sha1 of downloaded file is not same as expected ');
  }
  return path;
};
