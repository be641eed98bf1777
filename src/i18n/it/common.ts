import type { Translation } from '..';
import type { Words } from '../words';

/** Words of many screens. */
export const common = ({ brand }: Words): Translation => ({
  yes: 'Sì',
  language: 'Lingua',
  contact_orvane: `Contatta ${brand}`,
});
