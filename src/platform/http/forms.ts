import type { FormPart, SendHttp, SendWritten } from './http';

type FilePart = Extract<FormPart, { file: unknown }>;
export type AppendFile = (form: FormData, part: FilePart) => Promise<void> | void;

const formOf = async (parts: FormPart[], appendFile: AppendFile) => {
  const form = new FormData();
  for (const part of parts) {
    if ('file' in part) {
      await appendFile(form, part);
    } else {
      form.append(part.name, part.text);
    }
  }
  return form;
};

export const isContentType = (name: string) => name.toLowerCase() === 'content-type';

/** Makes forms of their parts. They need a boundary in their content type, which only the layer that writes them knows. */
export const withForms =
  (send: SendWritten, appendFile: AppendFile): SendHttp =>
  async (address, { headers, body: given, ...request }) => {
    const body = Array.isArray(given) ? await formOf(given, appendFile) : given;
    const own = Object.entries(headers).filter(
      ([name]) => !(body instanceof FormData && isContentType(name)),
    );
    return send(address, { ...request, headers: Object.fromEntries(own), body });
  };
