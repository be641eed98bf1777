import type { TextKey } from '@/i18n';

/** What fills the `{{name}}` of a text. */
export type TextParams = Readonly<Record<string, string | number>>;

/** Looks a text up in the language that the user reads. */
export interface TextLookup {
  t: (key: TextKey, params?: TextParams) => string;
}
