import { createSendHttp } from './fetchHttp';

/** A picked file has an address of the page's own, from which its content is fetched. */
export const http = createSendHttp(async (form, { name, file }) => {
  const content = await (await fetch(file.path)).arrayBuffer();
  form.append(name, new Blob([content], { type: file.type }), file.name);
});
