const POLYNOMIAL = 0x1021;

/** What each byte makes of an empty checksum. */
const TABLE = Uint16Array.from({ length: 256 }, (_, byte) => {
  let value = byte << 8;
  for (let bit = 0; bit < 8; bit += 1) {
    value = (value << 1) ^ (value & 0x8000 ? POLYNOMIAL : 0);
  }
  return value;
});

/** By which the motor knows that an image has come whole: a CRC-16 (CCITT), begun with all bits set. */
export const checksumOf = (image: Uint8Array) => {
  let checksum = 0xffff;
  for (const byte of image) {
    checksum = ((checksum << 8) ^ (TABLE[((checksum >> 8) ^ byte) & 0xff] ?? 0)) & 0xffff;
  }
  return checksum;
};
