import type { Translation } from '..';
import type { Words } from '../words';

/** Words of many screens. */
export const common = ({ brand }: Words): Translation => ({
  yes: 'Ja',
  language: 'Språk',
  contact_orvane: `Kontakt ${brand}`,
});
