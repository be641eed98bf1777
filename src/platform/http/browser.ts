import { files } from '../files/browser';
import { createSendHttp } from './fetchHttp';

export const http = createSendHttp(async (form, { name, file }) => {
  const content = await files.readBytes(file.path);
  form.append(name, new Blob([new Uint8Array(content)], { type: file.type }), file.name);
});
