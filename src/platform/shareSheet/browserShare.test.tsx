import { afterEach, expect, it, vi } from 'vitest';
import { shareSheet } from './browser';

afterEach(() => vi.unstubAllGlobals());

const refuse = (name: string) => () => Promise.reject(new DOMException('', name));
const take = async () => {};

it.each([
  ['hands it to the sheet', take, take, 'shared'],
  ['leaves it where the user closes the sheet', refuse('AbortError'), take, 'dismissed'],
  ['copies it where the press is too long ago for the sheet', refuse('NotAllowedError'), take, 'copied'],
  ['copies it where there is no sheet', undefined, take, 'copied'],
  ['gives it back where the clipboard refuses, too', undefined, refuse('NotAllowedError'), 'refused'],
])('%s', async (_what, share, writeText, answer) => {
  vi.stubGlobal('navigator', { share, clipboard: { writeText } });
  expect(await shareSheet.shareText({ title: 'Out', message: 'https://link.example' })).toBe(answer);
});
