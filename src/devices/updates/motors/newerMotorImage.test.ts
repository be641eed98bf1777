/*
 * Checks both steps from the text of S-records to the image, with firmware from the boat
 * simulator: whole texts must give an image with the right version, and damaged ones must be
 * refused.
 */
import { expect, it } from 'vitest';
import { publishedFirmware, versionIn } from '../../../../simulators/boat/motors/motorFirmware';
import { SRecDataToBuffer, toBase64, verifySRecData } from './newerMotorImage';

const published = publishedFirmware('1.9.0').toString();

it('makes the image that the motor knows as whole out of its records, in whatever order they come', async () => {
  const [head = '', first = '', ...rest] = published.split('\r\n');
  // Only the first data record moves, behind nine others; head and end keep their places, since an
  // end record before the last line is refused. The lines are also joined by another line break.
  const turned = [head, ...rest.slice(0, 9), first, ...rest.slice(9)].join('\n');
  for (const text of [published, turned]) {
    const image = await toBase64(SRecDataToBuffer(await verifySRecData(text)));
    expect(versionIn(Buffer.from(image, 'base64'))).toBe('1.9.0');
  }
});

it.each([
  ['is empty', ''],
  ['is no firmware', '<html>Not found</html>'],
  ['breaks off', published.slice(0, 200_000)],
  ['breaks off between two records', published.split('\r\n').slice(0, 5000).join('\r\n')],
  ['has one wrong digit', published.replace('A', 'B')],
  ['has a record that is no number', 'S105000G0000F1\nS9030000FC'],
  ['lacks a record', 'S1050000AABB95\nS5030002FA\nS9030000FC'],
  ['goes on behind its end', `${published}${published}`],
  ['has no data', 'S0030000FC\nS9030000FC'],
  ['would fill the memory of the phone', 'S306000000000AEF\nS306FFFFFFF00A02\nS9030000FC'],
])('refuses what %s', async (_what, text) => {
  // Both steps have to run: the records of the last case are whole, and only their span, far above
  // 32,000,000 bytes, makes the second step throw.
  await expect(verifySRecData(text).then(SRecDataToBuffer)).rejects.toThrow();
});
