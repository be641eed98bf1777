/** All tables at once, for tools and tests. The application loads them one by one, see `loadTable`. */
export { getRawLocales as deRaw, table as de } from './de';
export { getRawLocales as enRaw, table as en } from './en';
export { getRawLocales as esRaw, table as es } from './es';
export { getRawLocales as frRaw, table as fr } from './fr';
export { getRawLocales as itRaw, table as it } from './it';
export { getRawLocales as nbRaw, table as nb } from './nb';
