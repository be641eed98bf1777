import { DownloadTask, type DownloadTaskOptions, File } from 'expo-file-system';
import { Platform } from 'react-native';
import { uriOf } from '../files/phone';
import { wayTo } from '../wifi/ways';
import type { BeginTransfer } from './createDownloads';

/** The server was asked for what follows the last byte. */
const NOTHING_LEFT = /HTTP 416/;
/** Bytes. What an iPhone wants to know to go on is a few kilobytes of text. */
const LONGEST_RESUME_DATA = 1_000_000;

/**
 * What the system wants to know to go on. Android has what has come in the file itself; an iPhone keeps that to itself, and
 * we keep in its place what it says of it, which serves once.
 */
const resumeDataIn = (file: File) => {
  if (!file.exists || file.size === 0) {
    return undefined;
  }
  if (Platform.OS === 'android') {
    return String(file.size);
  }
  const data = file.size < LONGEST_RESUME_DATA ? file.textSync() : undefined;
  file.delete();
  return data;
};

export const beginTransfer: BeginTransfer = ({ url, headers, isAwaited }, path) => {
  const file = new File(uriOf(path));
  let task: DownloadTask | undefined;
  let tell = (_bytesWritten: number, _totalBytes: number) => {};
  const options: DownloadTaskOptions = {
    headers,
    sessionType: isAwaited ? 'foreground' : 'background',
    onProgress: ({ bytesWritten, totalBytes }) => tell(bytesWritten, Math.max(0, totalBytes)),
  };
  const goOn = async (resumeData: string) => {
    task = DownloadTask.fromSavable({ url, fileUri: file.uri, isDirectory: false, resumeData }, options);
    return (await task.resumeAsync()) !== null;
  };
  const beginAnew = async () => {
    if (file.exists) file.delete();
    task = new DownloadTask(url, file, options);
    return (await task.downloadAsync()) !== null;
  };
  const take = async () => {
    const resumeData = resumeDataIn(file);
    if (!resumeData) {
      return beginAnew();
    }
    return goOn(resumeData).catch((error: unknown) => {
      if (NOTHING_LEFT.test(String(error))) return beginAnew();
      throw error;
    });
  };
  /** Also of what hasn't begun yet. */
  let isOver = false;
  const bring = async () => {
    const opened = await wayTo(url);
    try {
      return !isOver && (await take());
    } finally {
      opened();
    }
  };
  let endRun = (_isWhole: boolean) => {};
  return {
    run(onProgress) {
      tell = onProgress;
      return new Promise((resolve, reject) => {
        endRun = resolve;
        isOver = false;
        bring().then(resolve, reject);
      });
    },
    async pause() {
      isOver = true;
      if (task?.state !== 'active') {
        return;
      }
      await task.pauseAsync();
      const { resumeData } = task.savable();
      if (Platform.OS === 'ios' && resumeData) {
        file.create({ overwrite: true });
        file.write(resumeData);
      }
    },
    cancel() {
      isOver = true;
      task?.cancel();
      // Android may say nothing of the end of what is cancelled as it comes.
      endRun(false);
    },
  };
};
