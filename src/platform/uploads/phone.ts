import { File, UploadType } from 'expo-file-system';
import { uriOf } from '../files/phone';
import { lostNetwork } from '../http/lostNetwork';
import { wayTo } from '../wifi/ways';
import type { UploadFile } from './uploadFile';

/** An iPhone goes on with it while another application is in front. */
export const uploadFile: UploadFile = async ({
  url,
  path,
  method,
  headers,
  formField,
  onPercentage,
  signal,
}) => {
  const file = new File(uriOf(path));
  if (!file.exists) {
    throw new Error(`There is no file ${path}`);
  }
  const opened = await wayTo(url);
  const { status } = await file
    .upload(url, {
      httpMethod: method,
      uploadType: formField === undefined ? UploadType.BINARY_CONTENT : UploadType.MULTIPART,
      fieldName: formField,
      headers,
      signal,
      onProgress: ({ bytesSent, totalBytes }) => {
        if (totalBytes > 0) onPercentage?.(Math.floor((100 * bytesSent) / totalBytes));
      },
    })
    .catch((error: unknown) => {
      throw lostNetwork(error);
    })
    .finally(opened);
  return status;
};
