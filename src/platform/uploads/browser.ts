import { files } from '../files/browser';
import { lostNetwork } from '../http/lostNetwork';
import type { UploadFile } from './uploadFile';

/** A browser doesn't tell how far it is. */
export const uploadFile: UploadFile = async ({ url, path, method, headers, signal }) => {
  const body = new Uint8Array(await files.readBytes(path));
  try {
    const answer = await fetch(url, { method, headers, body, signal, credentials: 'omit' });
    // The connection is free for the next one then.
    await answer.arrayBuffer();
    return answer.status;
  } catch (error) {
    throw lostNetwork(error);
  }
};
