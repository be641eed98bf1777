import { expect, it } from 'vitest';
import { documentText } from './documentText';

const declared = (encoding: string) => `<?xml version="1.0" encoding='${encoding}'?><name>Færder €</name>`;
/** In Windows-1252 the euro sign is the only letter here that has another number. */
const western = (text: string) => Uint8Array.from(text, (char) => (char === '€' ? 0x80 : char.charCodeAt(0)));
const pairs = (text: string, isLittle: boolean) =>
  Uint8Array.from(
    Array.from(text, (char) => [char.charCodeAt(0) % 256, char.charCodeAt(0) >> 8]).flatMap((pair) =>
      isLittle ? pair : pair.reverse(),
    ),
  );
const utf8 = (text: string) => new TextEncoder().encode(text);

it.each([
  ['UTF-8', utf8(declared('UTF-8'))],
  ['UTF-8 by its mark, whatever it declares', utf8(`\uFEFF${declared('ISO-8859-1')}`)],
  ['what Windows calls Latin-1', western(declared('ISO-8859-1'))],
  ['Windows-1252', western(declared('windows-1252'))],
  ['UTF-16 with a mark', pairs(`\uFEFF${declared('UTF-16')}`, true)],
  ['UTF-16 the other way round', pairs(`\uFEFF${declared('UTF-16')}`, false)],
  ['UTF-16 without a mark', pairs(declared('UTF-16'), true)],
  ['UTF-8 that is declared as UTF-16', utf8(declared('utf-16'))],
  ['UTF-8 without a declaration', utf8('<name>Færder €</name>')],
  ['Windows-1252 without a declaration', western('<name>Færder €</name>')],
])('reads %s', (_encoding, bytes) => {
  expect(documentText(bytes)).toMatch(/<name>Færder €<\/name>$/);
});

it('reads UTF-8 in which a name was cut amid a letter', () => {
  const cut = utf8('<name>Færder €, Drø').subarray(0, -1);
  expect(documentText(Uint8Array.of(...cut, ...utf8('</name>')))).toBe('<name>Færder €, DrÃ</name>');
});

it('fails on an encoding that nobody knows, instead of garbling names', () => {
  expect(() => documentText(utf8(declared('x-plotter')))).toThrow();
});
