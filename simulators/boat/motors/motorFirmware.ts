import { createHash } from 'node:crypto';

/** Bytes of an image. It begins with its version, and ends with the sum of all before. */
const SIZE = 200_000;
const VERSION = 16;
const SUM = 32;
/** Where nothing is written to. */
const ERASED = { from: 60_000, to: 64_000 };

/** In the motor's memory. */
const START = 0x0800_0000;
const RECORD = 32;

const sumOf = (bytes: Uint8Array) => createHash('sha256').update(bytes).digest();

const imageOf = (version: string) => {
  const image = Buffer.alloc(SIZE, sumOf(Buffer.from(version)));
  image.fill(0, 0, VERSION).write(version);
  image.fill(0xff, ERASED.from, ERASED.to);
  sumOf(image.subarray(0, -SUM)).copy(image, SIZE - SUM);
  return image;
};

const record = (
  kind: number,
  address: number,
  addressLength: number,
  bytes: Uint8Array = Buffer.alloc(0),
) => {
  const place = Buffer.alloc(addressLength);
  place.writeUIntBE(address, 0, addressLength);
  const content = Buffer.concat([Buffer.from([addressLength + bytes.length + 1]), place, bytes]);
  const checksum = ~content.reduce((sum, byte) => sum + byte, 0) & 0xff;
  return `S${kind}${content.toString('hex').toUpperCase()}${checksum.toString(16).padStart(2, '0').toUpperCase()}`;
};

/** New firmware as its makers publish it: S-records. */
export const publishedFirmware = (version: string) => {
  const image = imageOf(version);
  const lines = [record(0, 0, 2, Buffer.from(version))];
  for (let place = 0; place < SIZE; place += RECORD) {
    const isErased = place >= ERASED.from && place < ERASED.to;
    if (!isErased) lines.push(record(3, START + place, 4, image.subarray(place, place + RECORD)));
  }
  return Buffer.from([...lines, record(7, START, 4), ''].join('\r\n'));
};

/** The version of an image that has come whole. */
export const versionIn = (image: Buffer) =>
  image.length === SIZE && sumOf(image.subarray(0, -SUM)).equals(image.subarray(-SUM))
    ? image.subarray(0, VERSION).toString().replaceAll('\0', '')
    : undefined;
