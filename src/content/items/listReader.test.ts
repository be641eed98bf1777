import fc from 'fast-check';
import { expect, it } from 'vitest';
import { createListReader } from './listReader';

const record = fc.dictionary(fc.string({ unit: 'binary' }), fc.jsonValue({ stringUnit: 'binary' }));

it('takes a list apart wherever its text is cut, and knows when it has come to its end', () => {
  fc.assert(
    fc.property(fc.array(record), fc.array(fc.nat()), fc.boolean(), (list, cuts, isWide) => {
      const text = JSON.stringify(list, null, isWide ? 1 : 0);
      const places = [0, ...cuts.map((cut) => cut % text.length), text.length].toSorted((a, b) => a - b);
      const { take, isWhole } = createListReader();
      const found = places.slice(1).flatMap((end, index) => {
        expect(isWhole()).toBe(places[index] === text.length);
        return take(text.slice(places[index], end));
      });
      expect(found.map((entry) => JSON.parse(entry))).toEqual(JSON.parse(text));
      expect(isWhole()).toBe(true);
    }),
  );
});

it.each([
  '',
  '{"message":"Service unavailable"}',
  '<html>[]',
  '"[]"',
  '[object Object]',
  '[{}] <br>',
  '[[]]',
])('takes %j for no list', (text) => {
  const { take, isWhole } = createListReader();
  take(text);
  expect(isWhole()).toBe(false);
});
