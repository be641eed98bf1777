const LINKED = /^([\s\S]*?)<link>([\s\S]*?)<\/link>([\s\S]*)$/;

/** Splits a text around the words between `<link>` and `</link>`. Nothing for a text without such words. */
export const splitLinkedText = (text: unknown) => {
  const found = typeof text === 'string' ? LINKED.exec(text) : null;
  if (!found) return undefined;
  const [, before = '', linked = '', after = ''] = found;
  return { before, linked, after };
};
