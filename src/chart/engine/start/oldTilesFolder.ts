import { platform } from '@/platform';
import { TELVAR_DIR } from '../constants';
import { error as logError } from '../telvarLog';

/** Under this name the engine kept the tiles of everybody, whatever the system. */
const EARLIER_FOLDER = 'DefaultTelvarUser';
const defaultFolder = () => (platform().device.os === 'ios' ? 'defaultuser' : EARLIER_FOLDER);

/** Brings the tiles of earlier versions to where the engine looks for them today. */
export const moveOldTilesFolder = async (userFolder = defaultFolder()) => {
  const { device, files } = platform();
  const tiles = `${files.documents}${TELVAR_DIR}/tiles`;
  const earlier = `${tiles}/${EARLIER_FOLDER}`;
  const target = `${tiles}/${userFolder}`;
  try {
    if (device.os === 'ios' && (await files.exists(earlier))) {
      if (await files.exists(target)) {
        await files.remove(target);
      }
      await files.move(earlier, target);
    }
  } catch (failure) {
    logError('The old tiles stay where they are', failure);
  }
};
