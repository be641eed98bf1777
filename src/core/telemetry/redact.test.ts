/*
 * Checks that `redact` removes secrets from texts, dates and errors without touching what
 * surrounds them.
 */
import { expect, it } from 'vitest';
import { redact } from './redact';

it.each([
  'https://storage.example/a?X-Amz-Expires=900&X-Amz-Signature=s3cret',
  'tovric://login/quarn-magic-link/ida@example.com/s3cret',
  'https://x.example/#!/shared/remote/5/s3cret',
  'https://x.example/redirect-track.html?id=5&key=s3cret',
  '[relay] GET http://unit.example/?token=s3cret&part=2 failed',
  '{"place":5,"device":{"passphrase":"s3cret"}}',
])('hides nothing but the secret of %s', (text) => {
  // The expected text is the input less `s3cret`, so any other change fails, also one from parsing
  // the JSON row and writing it back.
  expect(redact(text)).toBe(text.replace('s3cret', ''));
});

it('copies times and failures, too', () => {
  const at = new Date();
  expect(redact({ at, error: new TypeError('No answer from http://unit.example/?token=s3cret') })).toEqual({
    at,
    error: { name: 'TypeError', message: 'No answer from http://unit.example/?token=' },
  });
});
