import type { Translation } from '..';
import type { Words } from '../words';

/** English has no such row. */
const recommendation = (brand: string) => ({
  share_app_sentence: `Hola\n\n¿Conoces la aplicación ${brand}? ¡Es perfecta para planear tus viajes navales desde la comodidad de tu hogar y para navegar! Tiene también interesantes funcionalidades de seguridad en barco 🌊 ⚓️\n\n¡La aplicación ${brand} es gratis! Usa este enlace para encontrar-la en la tienda de aplicaciones.`,
});

export const sharing = ({ brand }: Words): Translation => {
  const liveLocation = `Permite que otros usuarios sigan tu ubicación en vivo. Comparte este enlace con tus conocidos y podran ver tu ubicación hasta que decidas desactivar Tráfico ${brand}.`;
  return {
    share_place_title: 'Echa un vistazo a {{title}}',
    share_new_place_title: 'Echa un vistazo a este sitio',
    share_route_title: 'Echa un vistazo a {{title}}',
    share_radar_title: 'Sigue mi barco en vivo',
    share_content_title: 'Genial, compartamos:',
    share_content_description:
      'Recuerda que lo que compartes en redes sociales siempre puede llegar a quien no esperabas.',
    facebook: 'Facebook',
    whatsapp: 'WhatsApp',
    share_more: 'Más',
    go_online_to_share: 'Solo puedes compartir con conexión a Internet. Compruébala e inténtalo de nuevo.',
    share_your_location_title: 'Comparte tu ubicación',
    share_your_location_text: liveLocation,
    save_shared: 'Guardar',
    share_using: 'o comparte con',
    share_your_location: 'Comparte tu ubicación',
    share_location_description: liveLocation,
    share_public_place_title: 'Echa un vistazo a {{name}}',
    share_public_place_message: `Haz click en el enlace para abrir este sitio en ${brand}. Enlace: {{url}}`,
    share_unknown_error: `${brand} no ha podido guardar el objeto compartido. Por favor, solicita un nuevo link a la persona que lo compartió contigo.`,
    share_request_error: `${brand} no ha podido abrir el objeto compartido. Por favor, comprueba tu conexión a Internet y solitida de nuevo el objeto a la persona que lo compartión contigo.`,
    share_location: 'Compartir ubicación',
    share_saved_snackbar_message: '{{entity}} en tu lista',
    shared_with_number: 'Compartido con {{count}}',
    share_already_accepted: 'Ya has respondido a esta invitación.',
    share_is_owner: 'Este elemento es tuyo, así que no hay nada que guardar.',
    share_not_found:
      'Este elemento ya no se comparte contigo. Pide a su propietario que lo comparta de nuevo.',
    ...recommendation(brand),
  };
};
