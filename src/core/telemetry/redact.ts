/** Names of fields whose values never leave the store: in reports, logs or shared files. */
const SECRET = /token|password|passphrase|secret|credential|authorization|assertion|^pin$|^key$|^cookie$/i;
/** These only tell about a token. */
const HARMLESS = new Set(['tokenTimestamp', 'isTokenExpired']);

const isSecret = (name: string) => SECRET.test(name) && !HARMLESS.has(name);

/** A request's body is JSON in a text; its secrets have names too. */
const redactText = (text: string): string => {
  if (!text.startsWith('{') && !text.startsWith('[')) {
    return text;
  }
  try {
    return JSON.stringify(redact(JSON.parse(text)));
  } catch {
    return text;
  }
};

/** A copy without secrets, for everything that leaves the store. */
export const redact = (value: unknown): unknown => {
  if (typeof value === 'string') {
    return redactText(value);
  }
  if (Array.isArray(value)) {
    return value.map(redact);
  }
  if (value instanceof Error) {
    return { name: value.name, message: value.message };
  }
  if (typeof value !== 'object' || value === null) {
    return value;
  }
  return Object.fromEntries(
    Object.entries(value).map(([name, content]) => [name, isSecret(name) && content ? '' : redact(content)]),
  );
};
