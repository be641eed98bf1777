/*
 * Supplies the Norwegian texts for public places and their reviews. `number_of_reviews` has two
 * forms: a count of 1 reads "En anmeldelse", 4 reads "4 anmeldelser".
 */
import type { Translation } from '..';

export const publicPlaces = (): Translation => ({
  cruising_guide: 'Havneguide',
  opens_at: 'Opens {{day}} at {{time}}',
  close_at: 'Open today until {{time}}',
  edit_review: 'Rediger anmeldelse',
  delete_review: 'Slett anmeldelse',
  report_review: 'Report',
  public_post: 'Vises til alle',
  number_of_reviews: { one: 'En anmeldelse', other: '{{count}} anmeldelser' },
  report: 'Rapporter',
  review_place: 'Anmeld dette stedet',
});
