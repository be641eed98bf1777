import type { Translation } from '..';
import type { Words } from '../words';

/** Words of many screens. */
export const common = ({ brand }: Words): Translation => ({
  yes: 'Sí',
  language: 'Idioma',
  contact_orvane: `Contacta con ${brand}`,
});
