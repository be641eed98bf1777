/** Names of fields whose values never leave the store: in reports, logs or shared files. */
const SECRET =
  /token|password|passphrase|passhprase|secret|credential|authorization|assertion|^pin$|^key$|^cookie$/i;
/** These only tell about a token. */
const HARMLESS = new Set(['tokenTimestamp', 'isTokenExpired']);

const isSecret = (name: string) => SECRET.test(name) && !HARMLESS.has(name);

/** Whoever has the end of such a link is signed in. */
const SIGN_IN_LINK = /(\/login\/(?:magic-link\/[^/]*|token)\/|[?&]token=)[^/?#&]+/g;

/** The link of a device tells the password of its Wi-Fi, as it is: the address comes after it. */
const WIFI_PASSWORD = /([?&]passphrase=).*?(?=&ip=|$)/g;

/** Whoever has such an address can write to the storage for a while. */
const SIGNATURE = /([?&]X-Amz-Signature=)[^&#]+/g;

/** A text may be as long as all entries together. */
const CHARACTERS_AN_ENTRY = 10;

/** A request's body is JSON in a text; its secrets have names too. */
const redactText = (text: string): string => {
  if (!text.startsWith('{') && !text.startsWith('[')) {
    return text.replace(SIGN_IN_LINK, '$1').replace(WIFI_PASSWORD, '$1').replace(SIGNATURE, '$1');
  }
  try {
    return JSON.stringify(redact(JSON.parse(text)));
  } catch {
    return text;
  }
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
      return { name: part.name, message: part.message };
    }
    if (typeof part !== 'object' || part === null) {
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
