/*
 * Supplies the German titles and descriptions used when sharing a place, a route or a live
 * position.
 */
import type { Translation } from '..';
import type { Words } from '../words';

export const sharing = ({ brand }: Words): Translation => {
  // One sentence serves two keys below, so the wording about who can see the position cannot drift
  // apart between them.
  const liveLocation = `Lassen Sie andere Ihre Position in Echtzeit verfolgen. Wer den geteilten Link hat, sieht Ihre Position, bis Sie ${brand} Verkehr deaktivieren.`;
  return {
    share_place_title: '{{title}} ansehen',
    share_new_place_title: 'Diesen Ort ansehen',
    share_route_title: '{{title}} ansehen',
    share_radar_title: 'Position meines Bootes live ansehen',
    share_your_location_text: liveLocation,
    share_location_description: liveLocation,
  };
};
