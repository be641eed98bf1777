import { files } from '../files/browser';
import { lostNetwork } from '../http/lostNetwork';
import type { UploadFile } from './uploadFile';

/** A browser doesn't tell how far it is. */
export const uploadFile: UploadFile = async ({ url, path, method, headers, signal }) => {
  const body = new Uint8Array(await files.readBytes(path));
  const { status } = await fetch(url, { method, headers, body, signal, credentials: 'omit' }).catch(
    (error: unknown) => {
      throw lostNetwork(error);
    },
  );
  return status;
};
