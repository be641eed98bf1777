/** The content of one value after the other, as certificates are written (DER): a kind, a length, the content. */
const valuesIn = (bytes: Uint8Array) => {
  const values: { kind: number; content: Uint8Array }[] = [];
  for (let at = 0; at < bytes.length; ) {
    const [kind = 0, short = 0] = bytes.subarray(at);
    const start = at + 2 + (short > 0x80 ? short - 0x80 : 0);
    const long = bytes.subarray(at + 2, start).reduce((length, byte) => 256 * length + byte, 0);
    const end = start + (short > 0x80 ? long : short);
    if (end > bytes.length) {
      throw new Error('The certificate breaks off');
    }
    values.push({ kind, content: bytes.subarray(start, end) });
    at = end;
  }
  return values;
};

const contentIn = (bytes: Uint8Array, place: number) => valuesIn(bytes)[place]?.content ?? new Uint8Array();

/** Only later forms tell theirs, as the first value. */
const VERSION = 0xa0;
/** Behind the serial number, the signature's kind, the issuer, the time and the owner. */
const KEY = 5;

/** The public key in a certificate, without the kind that stands before it. Both are Base64. */
export const publicKeyIn = (certificate: string) => {
  const bytes = Uint8Array.from(atob(certificate), (letter) => letter.charCodeAt(0));
  const told = contentIn(contentIn(bytes, 0), 0);
  const hasVersion = valuesIn(told)[0]?.kind === VERSION;
  // The first byte says how many bits are left over at the end.
  const key = contentIn(contentIn(told, KEY + (hasVersion ? 1 : 0)), 1).subarray(1);
  return btoa(Array.from(key, (byte) => String.fromCharCode(byte)).join(''));
};
