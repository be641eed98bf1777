import { bytesOf } from '../tcp/bytes';

/** What stands around a file that goes as the only field of a form. */
export const formPart = (field: string, fileName: string) => {
  const boundary = `----file${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`;
  // As browsers write them: a quote or a line break would end the name.
  const quoted = (name: string) =>
    `"${name.replace(/["\r\n]/g, (sign) => `%${sign.charCodeAt(0).toString(16).toUpperCase().padStart(2, '0')}`)}"`;
  const head = [
    `--${boundary}`,
    `Content-Disposition: form-data; name=${quoted(field)}; filename=${quoted(fileName)}`,
    'Content-Type: application/octet-stream',
  ];
  return {
    contentType: `multipart/form-data; boundary=${boundary}`,
    before: bytesOf(`${head.join('\r\n')}\r\n\r\n`),
    after: bytesOf(`\r\n--${boundary}--\r\n`),
  };
};
