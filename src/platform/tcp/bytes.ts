export const bytesOf = (text: string) => new TextEncoder().encode(text);
export const textOf = (bytes: Uint8Array) => new TextDecoder().decode(bytes);

export const joined = (...parts: Uint8Array[]) => {
  const whole = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let at = 0;
  for (const part of parts) {
    whole.set(part, at);
    at += part.length;
  }
  return whole;
};

const LONGEST_HEAD = 16_384;

/** Where the empty line behind a head begins. */
const endOfHead = (bytes: Uint8Array) => {
  let at = bytes.indexOf(13);
  while (at >= 0 && !(bytes[at + 1] === 10 && bytes[at + 2] === 13 && bytes[at + 3] === 10)) {
    at = bytes.indexOf(13, at + 1);
  }
  return at;
};

/**
 * The head of a message by HTTP, and where what follows it begins. Nothing until it has come whole. One that doesn't end has
 * no status.
 */
export const headOf = (bytes: Uint8Array) => {
  const end = endOfHead(bytes.subarray(0, LONGEST_HEAD));
  if (end < 0) {
    return bytes.length < LONGEST_HEAD
      ? undefined
      : { status: Number.NaN, headers: new Map<string, string>(), length: LONGEST_HEAD };
  }
  const [start = '', ...lines] = String.fromCharCode(...bytes.subarray(0, end)).split('\r\n');
  const headers = new Map(
    lines.map((line) => {
      const colon = line.indexOf(':');
      return [line.slice(0, colon).toLowerCase(), line.slice(colon + 1).trim()];
    }),
  );
  return { status: Number(start.split(' ')[1]), headers, length: end + 4 };
};

/** The head of a request, with the names of its headers as they are given. */
export const requestHead = (method: string, address: URL, headers: Record<string, string>) => {
  const lines = Object.entries({ Host: address.host, ...headers }).map(
    ([name, value]) => `${name}: ${value}`,
  );
  // A line break in a value would begin a header of its own.
  if (lines.some((line) => /[\r\n]/.test(line))) {
    throw new TypeError('A header holds a line break');
  }
  return `${[`${method} ${address.pathname}${address.search} HTTP/1.1`, ...lines].join('\r\n')}\r\n\r\n`;
};

export const portOf = ({ port, protocol }: URL) =>
  Number(port) || (protocol === 'https:' || protocol === 'wss:' ? 443 : 80);

/** Such an address names a device on the boat's network: services on the internet have names, and 127.0.0.1 is this machine. */
export const isAboard = (address: string) => {
  const [, host] = /^\w+:\/\/(\d+\.\d+\.\d+\.\d+)(?=[:/]|$)/.exec(address) ?? [];
  return host !== undefined && host !== '127.0.0.1';
};
