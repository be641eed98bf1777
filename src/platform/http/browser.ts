import { files } from '../files/browser';
import { sendByFetch } from './fetchHttp';
import { type AppendFile, withForms } from './forms';
import { sendByXml } from './xmlHttp';

export const appendFile: AppendFile = async (form, { name, file }) => {
  const content = await files.readBytes(file.path);
  form.append(name, new Blob([new Uint8Array(content)], { type: file.type }), file.name);
};

export const http = withForms(
  (address, request) => (request.body instanceof FormData ? sendByXml : sendByFetch)(address, request),
  appendFile,
);
