/** What Windows has in the place of control characters, from 0x80 on. */
const WINDOWS = '€\u0081‚ƒ„…†‡ˆ‰Š‹Œ\u008dŽ\u008f\u0090‘’“”•–—˜™š›œ\u009dž\u009fŸ';
/** Whoever names one of these means what Windows writes. */
const WESTERN = /^(iso-?8859-?1|latin-?1|(windows-|cp)1252|(us-)?ascii)$/i;
const UTF_16 = /^(utf-?16|ucs-?2|iso-10646-ucs-2)/i;

/** A call takes only so many arguments. */
const MOST = 4096;
const fromUnits = (units: Uint8Array | Uint16Array) => {
  let text = '';
  for (let start = 0; start < units.length; start += MOST) {
    text += String.fromCharCode(...units.subarray(start, start + MOST));
  }
  return text;
};

const fromPairs = (bytes: Uint8Array, high: 0 | 1) => {
  const units = new Uint16Array(bytes.length >> 1);
  for (let index = 0; index < units.length; index++) {
    const [first = 0, second = 0] = [bytes[2 * index + high], bytes[2 * index + 1 - high]];
    units[index] = first * 256 + second;
  }
  return fromUnits(units);
};

const western = (letters: string) =>
  letters.replace(/[\u0080-\u009f]/g, (unit) => WINDOWS.charAt(unit.charCodeAt(0) - 0x80));

/** Letters of several bytes each, and any other byte that isn't plain. */
const NOT_PLAIN =
  /((?:[\xc2-\xdf][\x80-\xbf]|[\xe0-\xef][\x80-\xbf]{2}|[\xf0-\xf4][\x80-\xbf]{3}){1,1000})|[\x80-\xff]/g;

/**
 * Older programs write Western letters of one byte, and say nothing of it. Each of them is read by itself: others cut a
 * long name amid a letter, and all else in their files is right.
 */
const fromUtf8 = (bytes: Uint8Array) => {
  const text = new TextDecoder().decode(bytes);
  return text.includes('\ufffd')
    ? fromUnits(bytes).replace(NOT_PLAIN, (units, letters?: string) =>
        letters
          ? new TextDecoder().decode(Uint8Array.from(letters, (unit) => unit.charCodeAt(0)))
          : western(units),
      )
    : text;
};

/**
 * The text of an XML document, in the encoding that its byte-order mark or else its declaration names. A phone's own
 * decoder knows only UTF-8: the others that old programs write are read here, and any further one fails.
 */
export const documentText = (bytes: Uint8Array): string => {
  const [first, second, third] = bytes;
  // A mark, or a "<" with its empty half.
  if ((first === 0xff && second === 0xfe) || (first === 0x3c && second === 0)) {
    return fromPairs(bytes, 1);
  }
  if ((first === 0xfe && second === 0xff) || (first === 0 && second === 0x3c)) {
    return fromPairs(bytes, 0);
  }
  const isMarked = first === 0xef && second === 0xbb && third === 0xbf;
  const declaration = isMarked ? '' : fromUnits(bytes.subarray(0, 200));
  const [, encoding = 'utf-8'] = /^<\?xml[^>]*?\sencoding\s*=\s*["']([\w.:-]+)/.exec(declaration) ?? [];
  if (WESTERN.test(encoding)) {
    return western(fromUnits(bytes));
  }
  // Some programs declare how they hold the text, not how they write it.
  return UTF_16.test(encoding) || /^utf-?8$/i.test(encoding)
    ? fromUtf8(bytes)
    : new TextDecoder(encoding).decode(bytes);
};
