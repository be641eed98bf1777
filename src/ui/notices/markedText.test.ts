/*
 * Checks how a text is cut, writing each bold piece between asterisks so that a case can list its
 * pieces as plain strings.
 */
import { expect, it } from 'vitest';
import { parseDescriptionWithTags } from './markedText';

it.each([
  ['You see <b>only</b> this', ['You see ', '*only*', ' this']],
  ['<b>A</b><b>B</b>', ['*A*', '*B*']],
  ['Plain\ntext', ['Plain\ntext']],
  ['<b>Over\ntwo</b> lines', ['<b>Over\ntwo</b> lines']],
  ['', []],
])('cuts %j at its bold runs', (text, pieces) => {
  expect(
    parseDescriptionWithTags(text).map((piece) => (piece.isBold ? `*${piece.text}*` : piece.text)),
  ).toEqual(pieces);
});
