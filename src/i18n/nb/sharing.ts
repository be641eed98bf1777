/*
 * Supplies the Norwegian texts for sharing places, routes and one's position. Two kinds of values
 * meet here: `brand` goes in when the table is built, while `{{title}}` stays in the string for
 * the lookup to fill.
 */
import type { Translation } from '..';
import type { Words } from '../words';

export const sharing = ({ brand }: Words): Translation => ({
  share_place_title: 'Sjekk ut {{title}}',
  share_new_place_title: 'Sjekk ut dette stedet',
  share_route_title: 'Sjekk ut {{title}}',
  share_radar_title: 'Se hvor båten min er nå',
  share_your_location_title: 'Del posisjonen din',
  share_your_location_text: `La andre følge din posisjon i sanntid. Personer med tilgang til den delte lenken vil kunne se posisjonen din til du deaktiverer ${brand} Trafikk.`,
  share_your_location: 'Del posisjonen din',
  share_location_description: `Du kan dele din posisjon med venner. Personer med tilgang til din dele-lenke vil kunne se din oppdaterte posisjon så lenge ${brand} er aktiv og ${brand} Trafikk er påslått.`,
});
