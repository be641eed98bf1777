import { files } from '../files/browser';
import { lostNetwork } from '../http/lostNetwork';
import type { UploadFile } from './uploadFile';

const formWith = (field: string, bytes: Uint8Array<ArrayBuffer>, path: string) => {
  const form = new FormData();
  form.append(field, new Blob([bytes]), path.slice(path.lastIndexOf('/') + 1));
  return form;
};

/** A browser doesn't tell how far it is. */
export const uploadFile: UploadFile = async ({ url, path, method, headers, formField, signal }) => {
  const bytes = new Uint8Array(await files.readBytes(path));
  const body = formField === undefined ? bytes : formWith(formField, bytes, path);
  try {
    const answer = await fetch(url, { method, headers, body, signal, credentials: 'omit' });
    // The connection is free for the next one then.
    await answer.arrayBuffer();
    return answer.status;
  } catch (error) {
    throw lostNetwork(error);
  }
};
