import { expect, it } from 'vitest';
import { readPosition } from './position';

const fromText = (text: string) => new Uint8Array(Buffer.from(text, 'base64'));

/** A photo's beginning: 33° 54′ 36″ S, 18° 25′ 12″ W. */
const OFF_AFRICA =
  '/9j/4QCIRXhpZgAATU0AKgAAAAgAAYglAAQAAAABAAAAGgAAAAAABAABAAIAAAACUwAAAAACAAUAAAADAAAAUAADAAIAAAACVwAAAAAEAAUAAAAD' +
  'AAAAaAAAAAAAAAAhAAAAAQAAADYAAAABAAAOEAAAAGQAAAASAAAAAQAAABkAAAABAAAEsAAAAGT/2Q==';

it('tells where a photo was taken, south and west of zero too', () => {
  expect(readPosition(fromText(OFF_AFRICA))).toEqual({ latitude: -33.91, longitude: -18.42 });
});

it.each([
  ['has no notes', '/9j/2Q=='],
  ['has lost its end', OFF_AFRICA.slice(0, 120)],
  ['is none', Buffer.from('Not found').toString('base64')],
])('has no position of a photo that %s', (_what, photo) => {
  expect(readPosition(fromText(photo))).toBeUndefined();
});
