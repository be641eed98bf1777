/** Names of fields, and of an address's parameters, whose values never leave the store: in reports, logs or shared files. */
const SECRET =
  /token|password|passphrase|passhprase|secret|credential|authorization|assertion|signature|^pin$|^(auth_)?key$|^cookie$/i;
/** These only tell about a token. */
const HARMLESS = new Set(['tokenTimestamp', 'isTokenExpired']);

const isSecret = (name: string) => SECRET.test(name) && !HARMLESS.has(name);

/** Whoever has the end of such a link is signed in, or has what somebody shares. */
const LINK_END = /(\/(?:login\/(?:token|(?:quarn-)?magic-link\/[^/]*)|shared\/remote\/[^/]*)\/).+/g;

/** The link of a device tells the password of its Wi-Fi, as it is: the address comes after it. */
const WIFI_PASSWORD = /([?&]passphrase=).*?(?=&ip=|$)/g;

const PARAMETER = /([?&]([^=&#\s]+)=)[^&#\s]+/g;

/** A text may be as long as all entries together. */
const CHARACTERS_AN_ENTRY = 10;

const redactText = (text: string): string => {
  if (text.startsWith('{') || text.startsWith('[')) {
    try {
      // A request's body; its secrets have names too.
      return JSON.stringify(redact(JSON.parse(text)));
    } catch {
      // It only begins like one.
    }
  }
  return text
    .replace(LINK_END, '$1')
    .replace(WIFI_PASSWORD, '$1')
    .replace(PARAMETER, (whole, before: string, name: string) => (isSecret(name) ? before : whole));
};

/**
 * A copy without secrets, for everything that leaves the store. With a number of `most` entries in all, a list, record
 * or text for which there is no room any more is left with its length alone. What holds itself, as some errors do, is
 * copied once.
 */
export const redact = (value: unknown, most = Number.POSITIVE_INFINITY): unknown => {
  const around: unknown[] = [];
  let room = most;
  const copy = (part: unknown): unknown => {
    if (typeof part === 'string') {
      return part.length > most * CHARACTERS_AN_ENTRY ? `${part.length} characters` : redactText(part);
    }
    if (part instanceof Error) {
      return { name: part.name, message: copy(part.message) };
    }
    if (typeof part !== 'object' || part === null || part instanceof Date) {
      return part;
    }
    if (around.includes(part)) {
      return undefined;
    }
    const count = Array.isArray(part) ? part.length : Object.keys(part).length;
    if (count > room) {
      return `${count} entries`;
    }
    room -= count;
    around.push(part);
    const copied = Array.isArray(part)
      ? part.map(copy)
      : Object.fromEntries(
          Object.entries(part).map(([name, content]) => [
            name,
            isSecret(name) && content ? '' : copy(content),
          ]),
        );
    around.pop();
    return copied;
  };
  return copy(value);
};
