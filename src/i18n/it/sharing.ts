import type { Translation } from '..';
import type { Words } from '../words';

/** English has no such row. */
const recommendation = (brand: string) => ({
  share_app_sentence: `Ciao\n\nTi consiglio l'app ${brand}: è perfetta per pianificare da casa le tue uscite in mare e per navigare! Ha anche funzioni interessanti per la sicurezza in barca 🌊 ⚓️\n\nL'app ${brand} è gratuita! Usa questo link per trovarla nello store.`,
});

export const sharing = ({ brand }: Words): Translation => {
  const liveLocation = `Permetti agli altri di seguire la tua posizione in tempo reale. Chi ha il link condiviso potrà vederla finché non disattivi ${brand} Traffico.`;
  return {
    share_place_title: "Dai un'occhiata {{title}}",
    share_new_place_title: "Dai un'occhiata a questo luogo",
    share_route_title: "Dai un'occhiata {{title}}",
    share_radar_title: 'Segui la mia barca dal vivo',
    share_content_title: 'Perfetto, condividiamo:',
    share_content_description:
      'Ricorda che ciò che condividi sui social può sempre arrivare a chi non ti aspetti.',
    facebook: 'Facebook',
    whatsapp: 'WhatsApp',
    share_more: 'Altro',
    go_online_to_share: 'Puoi condividere solo con una connessione a Internet. Controllala e riprova.',
    share_your_location_title: 'Condividi la tua posizione',
    share_your_location_text: liveLocation,
    save_shared: 'Salva',
    share_using: 'o condividi con',
    share_your_location: 'Condividi la tua posizione',
    share_location_description: liveLocation,
    share_public_place_title: "Dai un'occhiata a {{name}}",
    share_public_place_message: `Clicca sul link per aprirlo in ${brand}! Link: {{url}}`,
    share_unknown_error: `${brand} non ha potuto salvare l'elemento condiviso. Chiedi un nuovo link al proprietario per salvarlo.`,
    share_request_error: `${brand} non ha potuto aprire l'elemento condiviso. Controlla la connessione a Internet e chiedi al proprietario di condividerlo di nuovo.`,
    share_location: 'Condividi posizione',
    share_saved_snackbar_message: '{{entity}} nel tuo elenco',
    shared_with_number: 'Condiviso con {{count}}',
    share_already_accepted: 'Hai già risposto a questo invito.',
    share_is_owner: "Questo elemento è tuo, quindi non c'è niente da salvare.",
    share_not_found:
      'Questo elemento non è più condiviso con te. Chiedi al proprietario di condividerlo di nuovo.',
    ...recommendation(brand),
  };
};
