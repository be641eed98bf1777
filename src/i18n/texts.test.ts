/*
 * Checks how texts are looked up, with a scripted phone instead of a real device. Each test starts
 * on a phone set to British English and then chooses its language with `setLocale`, which loads
 * the table before it switches.
 */
import { afterAll, beforeEach, describe, expect, it } from 'vitest';
import { installPlatform } from '@/platform';
import { createTestPlatform } from '@/platform/testing/testPlatform';
import { i18n, prepareLanguage, setLocale, t } from './texts';

/**
 * The phone has to be installed before the first lookup, because the device's language is asked
 * for once and then remembered.
 */
const startPhone = async (language: string) => {
  const phone = createTestPlatform();
  phone.scripted.languages = [language];
  installPlatform(phone.platform);
  await prepareLanguage(language);
};

describe('looking texts up', () => {
  beforeEach(() => startPhone('en-GB'));
  afterAll(() => setLocale('en'));

  it('fills placeholders, chooses plural forms and leaves single braces', async () => {
    await setLocale('en');
    expect(t('hour', { count: 1 })).toBe('1 hour');
    expect(t('hour', { count: 0 })).toBe('0 hours');
    expect(t('wifi_manual_connection_title')).toContain('{deviceType}');
    expect(i18n.lookUp('no_table_holds_this', { defaultValue: 'as it came' })).toBe('as it came');
  });

  it.each([
    ['fr-FR', 'Annuler'],
    ['de-DE', 'Cancel'],
  ])('shows a phone in %s its own language only when that is offered', async (language, cancel) => {
    await setLocale(language);
    expect(t('cancel')).toBe(cancel);
  });

  // Neither call waits for the other here. `setLocale` takes them in turn, so English is set after
  // Italian however long the Italian table takes.
  it('ends in the language that was chosen last, though another one loads longer', async () => {
    await Promise.all([setLocale('it'), setLocale('en')]);
    expect(t('cancel')).toBe('Cancel');
  });

  it('shows English for what the chosen language lacks', async () => {
    await setLocale('es');
    expect(t('stop')).toBe('Stop');
    expect(t('cancel')).toBe('Cancelar');
  });
});
