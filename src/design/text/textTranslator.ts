/** Turns keys into texts of the user's language. The application's own lookup is one. */
export interface TextTranslator {
  t(key: string): string;
}
