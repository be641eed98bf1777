import { expect, it } from 'vitest';
import { AppIdentifierType } from '@/core/config/edition';
import { getUrlStartForBrand, supportAddress } from './helpAddresses';

it.each<[edition: keyof typeof AppIdentifierType, country?: string, language?: string, page?: string]>([
  ['Tovric', 'gb', undefined, '/en-gb/support'],
  ['Tovric', 'us', undefined, '/support'],
  ['Tovric', 'no', undefined, '/support'],
  ['Tovric', 'no', 'fr', '/fr-fr/support'],
  ['Tovric', 'gb', 'en', '/en-gb/support'],
  ['Brivel', 'no', undefined, '/nb-no/hjelp-og-Support'],
  ['Brivel', 'ge', undefined, '/en-eu/help-and-support'],
  ['Brivel', 'jp', undefined, '/en-sg/help-and-support'],
  ['Caldrin', 'de', undefined, '/de-de/help--support'],
  ['Dovrak', 'ca', undefined, '/help--support'],
  ['Dovrak', 'ca', 'it', '/it-it/service'],
  ['Dovrak', undefined, undefined, '/help--support'],
])('%s in %s, with %s chosen, has its help at %s', (name, country, language, page) => {
  const edition = AppIdentifierType[name];
  expect(supportAddress({ edition, country, language })).toBe(`${getUrlStartForBrand(edition)}${page}`);
});
