/** What no XML file may hold, however it is written: control characters, and halves of a character. */
const FORBIDDEN = /[^\t\n\r\u0020-\uD7FF\uE000-\uFFFD\u{10000}-\u{10FFFF}]/gu;

/** Keeps a text from ending the element that it stands in. Quotation marks stay readable. */
export const encodeMarkup = (text: string): string =>
  text.replace(FORBIDDEN, '').replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;');

export const encodeHTML = (text: string): string =>
  encodeMarkup(text).replaceAll('"', '&quot;').replaceAll("'", '&apos;');
