import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { platform } from '@/platform';
import { hasFile } from '../fileCheck';
import type { MotorUpdate } from '../manifest';
import { getHttpsUrl, isFileWhole } from '../updateFiles';

/** The makers' file has come, and is not what they say. */
export class DamagedFirmware extends Error {}

const underWay = perRun(() => ({ cancel: () => {} }));
/** What is on its way then fails. */
export const cancelFirmwareDownload = () => underWay().cancel();

/** Its headers let it end with the application. Begun anew after a restart, it would mix with the user's next try. */
const downloadTo = (url: string, destination: string) =>
  new Promise<void>((resolve, reject) => {
    const download = platform().downloads.start({ id: 'PellarFirmware', url, destination, headers: {} });
    download.listen({ onDone: resolve, onError: reject });
    underWay().cancel = () => {
      reject(new Error('The download was cancelled'));
      download.stop().catch(() => {});
    };
  });

/** Brings the older motor's firmware to the phone, unless it is there. Answers its path, once it is known to be whole. */
export const downloadFirmware =
  ({ File, sha1, SWVersion }: MotorUpdate): AppThunk<Promise<string>> =>
  async (dispatch) => {
    // It names a file of ours.
    if (/[/\\]/.test(SWVersion)) {
      throw new Error(`${SWVersion} is no version`);
    }
    const { files } = platform();
    const folder = `${files.documents}/PellarFirmware`;
    const path = `${folder}/${SWVersion}.SWUP`;
    // An earlier try may have brought it, and the motor may be at sea by now.
    if (await isFileWhole(path, sha1)) {
      return path;
    }
    await files.makeFolder(folder);
    await downloadTo(encodeURI(getHttpsUrl(File)), path);
    if (!(await dispatch(hasFile({ localUrl: path, sha1sum: sha1 })))) {
      throw new DamagedFirmware(`The file of version ${SWVersion} is another one`);
    }
    return path;
  };
