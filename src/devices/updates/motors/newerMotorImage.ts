import { hexToBytes } from '@noble/hashes/utils.js';
import { delay } from '@/measures/time';
import { platform } from '@/platform';

// The newer trolling motor's firmware comes as S-records: lines of hexadecimal digits, each with its kind, its length, an
// address and a checksum. The motor wants the plain bytes.

interface SRecord {
  /** Where its bytes belong. */
  address: number;
  bytes: Uint8Array;
}

/** How many bytes of each kind of record are its address. */
const ADDRESS_LENGTHS: Readonly<Record<string, number>> = {
  0: 2,
  1: 2,
  2: 3,
  3: 4,
  5: 2,
  6: 3,
  7: 4,
  8: 3,
  9: 2,
};
const DATA = '123';
const COUNT = '56';
const END = '789';
/** Memory that nothing was written to. */
const ERASED = 0xff;
/** In bytes. An address beyond it is a mistake, and would take all memory of the phone. */
const LONGEST_IMAGE = 32_000_000;

/** How many lines and bytes are worked through before the screen may draw itself again. */
const LINES_AT_ONCE = 1000;
/** Three bytes make four letters. */
const BYTES_AT_ONCE = 3 * 8192;

export const getSRecData = (path: string) => platform().files.readText(path);

const readRecord = (line: string, number: number) => {
  const fail = (reason: string): never => {
    throw new Error(`Line ${number} of the firmware ${reason}`);
  };
  const [start, kind = ''] = line;
  const addressLength = ADDRESS_LENGTHS[kind];
  if (start !== 'S' || addressLength === undefined) {
    return fail('is no record');
  }
  const content = hexToBytes(line.slice(2));
  if (content[0] !== content.length - 1 || content.length < addressLength + 2) {
    return fail('is not whole');
  }
  if ((content.reduce((sum, byte) => sum + byte, 0) & 0xff) !== 0xff) {
    return fail('has another checksum');
  }
  const address = content.subarray(1, 1 + addressLength).reduce((value, byte) => value * 256 + byte, 0);
  return { kind, address, bytes: content.subarray(1 + addressLength, -1) };
};

/** Gives the records with data. Fails unless each record is whole, and none lacks. */
export const verifySRecData = async (text: string): Promise<SRecord[]> => {
  const lines = text.trim().split(/\s+/);
  const records: SRecord[] = [];
  for (const [index, line] of lines.entries()) {
    const { kind, address, bytes } = readRecord(line, index + 1);
    if (DATA.includes(kind)) records.push({ address, bytes });
    if (COUNT.includes(kind) && address !== records.length) {
      throw new Error(`The firmware has ${records.length} records of ${address}`);
    }
    if (END.includes(kind) !== (index === lines.length - 1)) {
      throw new Error('The firmware has no end, or goes on behind it');
    }
    if (index % LINES_AT_ONCE === LINES_AT_ONCE - 1) await delay(0);
  }
  if (records.length === 0) {
    throw new Error('The firmware is empty');
  }
  return records;
};

/** The image as it lies in the motor's memory, from its first byte to its last. */
export const SRecDataToBuffer = (records: readonly SRecord[]) => {
  let start = Number.POSITIVE_INFINITY;
  let end = 0;
  for (const { address, bytes } of records) {
    start = Math.min(start, address);
    end = Math.max(end, address + bytes.length);
  }
  if (end - start > LONGEST_IMAGE) {
    throw new Error(`The firmware reaches from ${start} to ${end}`);
  }
  const image = new Uint8Array(end - start).fill(ERASED);
  for (const { address, bytes } of records) image.set(bytes, address - start);
  return image;
};

export const toBase64 = async (bytes: Uint8Array) => {
  const parts: string[] = [];
  for (let start = 0; start < bytes.length; start += BYTES_AT_ONCE) {
    parts.push(btoa(String.fromCharCode(...bytes.subarray(start, start + BYTES_AT_ONCE))));
    await delay(0);
  }
  return parts.join('');
};
