import { DownloadTask, File } from 'expo-file-system';
import { uriOf } from '../files/phone';
import type { BeginTransfer } from './createDownloads';

export const beginTransfer: BeginTransfer = ({ url, headers }, path) => {
  let tell = (_bytesWritten: number, _totalBytes: number) => {};
  const create = () =>
    new DownloadTask(url, new File(uriOf(path)), {
      headers,
      onProgress: ({ bytesWritten, totalBytes }) => tell(bytesWritten, Math.max(0, totalBytes)),
    });
  let task = create();
  return {
    async run(onProgress) {
      tell = onProgress;
      // One that was paused before anything came can't go on.
      if (task.state === 'paused' && task.savable().resumeData) {
        return (await task.resumeAsync()) !== null;
      }
      const file = new File(uriOf(path));
      if (file.exists) file.delete();
      if (task.state !== 'idle') task = create();
      return (await task.downloadAsync()) !== null;
    },
    async pause() {
      if (task.state === 'active') await task.pauseAsync();
    },
    cancel: () => task.cancel(),
  };
};
