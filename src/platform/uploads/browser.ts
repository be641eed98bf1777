import { files } from '../files/browser';
import { lostNetwork } from '../http/lostNetwork';
import type { UploadFile } from './uploadFile';

const formWith = (field: string, bytes: Uint8Array<ArrayBuffer>, path: string) => {
  const form = new FormData();
  form.append(field, new Blob([bytes]), path.slice(path.lastIndexOf('/') + 1));
  return form;
};

/** `fetch` doesn't tell how far it is. */
export const uploadFile: UploadFile = async ({
  url,
  path,
  method,
  headers,
  formField,
  onPercentage,
  signal,
}) => {
  const bytes = new Uint8Array(await files.readBytes(path));
  return new Promise<number>((resolve, reject) => {
    const request = new XMLHttpRequest();
    const fail = (cause: unknown) => reject(lostNetwork(cause));
    request.open(method, url);
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value);
    request.upload.onprogress = ({ loaded, total }) => {
      if (total > 0) onPercentage?.(Math.floor((100 * loaded) / total));
    };
    request.onload = () => resolve(request.status);
    request.onerror = fail;
    request.onabort = fail;
    signal?.addEventListener('abort', () => request.abort());
    if (signal?.aborted) fail(signal.reason);
    else request.send(formField === undefined ? bytes : formWith(formField, bytes, path));
  });
};
