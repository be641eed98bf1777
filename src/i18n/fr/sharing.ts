/*
 * Supplies the French texts for sharing places, routes and the boat's live position, and for the
 * ways in which opening a shared item can fail. The brand is written in while the section is
 * built; marks such as `{{title}}` remain for the caller to fill.
 */
import type { Translation } from '..';
import type { Words } from '../words';

/**
 * One wording serves both `share_your_location_text` and `share_location_description`, so the
 * notice about who can follow the position can't drift apart between them. The brand comes right
 * after "trafic": "Brivel" gives "le trafic Brivel."
 */
const liveLocation = (brand: string) =>
  `D'autres personnes peuvent suivre votre position en temps réel. Toute personne qui a le lien partagé la verra jusqu'à ce que vous désactiviez le trafic ${brand}.`;

/**
 * Titles and messages meant for the person receiving the link say "tu" ("Regarde", "Appuie"),
 * while texts addressed to the app's own user say "vous"; keep that split when adding entries.
 * Placeholder names differ between similar entries: `share_place_title` expects `title`, but
 * `share_public_place_title` expects `name`. In `share_public_place_message` the brand is fixed at
 * build time and `{{url}}` is filled in later.
 */
export const sharing = ({ brand }: Words): Translation => ({
  share_place_title: 'Regarde {{title}}',
  share_new_place_title: 'Regarde cet endroit',
  share_route_title: 'Regarde {{title}}',
  share_radar_title: 'Suis la position de mon bateau en direct',
  share_content_title: 'Parfait, partageons\u00a0:',
  share_content_description:
    "Sur les réseaux sociaux, ce que vous partagez peut toujours parvenir à des personnes que vous n'aviez pas prévues.",
  facebook: 'Facebook',
  whatsapp: 'WhatsApp',
  share_more: 'Plus',
  go_online_to_share: 'Le partage nécessite une connexion Internet. Vérifiez votre connexion et réessayez.',
  share_your_location_title: 'Partager votre position',
  share_your_location_text: liveLocation(brand),
  save_shared: 'Enregistrer',
  share_using: 'ou partager avec',
  share_your_location: 'Partager votre position',
  share_location_description: liveLocation(brand),
  share_public_place_title: 'Regarde {{name}}',
  share_public_place_message: `Appuie sur le lien pour l'ouvrir dans ${brand}\u00a0! Lien\u00a0: {{url}}`,
  share_unknown_error: `${brand} n'a pas pu enregistrer l'élément partagé. Demandez un nouveau lien de partage à son propriétaire.`,
  share_request_error: `${brand} n'a pas pu obtenir l'élément partagé. Vérifiez votre connexion Internet et demandez à son propriétaire de le partager à nouveau.`,
  share_location: 'Partager la position',
  share_saved_snackbar_message: '{{entity}} enregistré(e)',
  shared_with_number: 'Partagé avec {{count}}',
  share_already_accepted: 'Vous avez déjà répondu à cette invitation.',
  share_is_owner: "Cet élément vous appartient, il n'y a rien à enregistrer.",
  share_not_found:
    "Cet élément n'est plus partagé avec vous. Demandez à son propriétaire de le partager à nouveau.",
});
