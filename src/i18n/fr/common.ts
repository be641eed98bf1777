import type { Translation } from '..';
import type { Words } from '../words';

/** Words of many screens. */
export const common = ({ brand }: Words): Translation => ({
  yes: 'Oui',
  language: 'Langue',
  contact_orvane: `Contacter ${brand}`,
});
