const POLYNOMIAL = 0x1021;

/** What each byte makes of an empty checksum. */
const TABLE = Uint16Array.from({ length: 256 }, (_, byte) => {
  let value = byte << 8;
  for (let bit = 0; bit < 8; bit += 1) {
    value = (value << 1) ^ (value & 0x8000 ? POLYNOMIAL : 0);
  }
  return value;
});

/** CRC-16 (CCITT), begun with all bits set. Sailing processors end their codes with it, and trolling motors check their firmware by it. */
export const crc16 = (bytes: Uint8Array) => {
  let checksum = 0xffff;
  for (const byte of bytes) {
    checksum = ((checksum << 8) ^ (TABLE[((checksum >> 8) ^ byte) & 0xff] ?? 0)) & 0xffff;
  }
  return checksum;
};
