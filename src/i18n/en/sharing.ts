import type { Words } from '../words';

/** Sharing items and accepting what others share. */
export const sharing = ({ brand }: Words) => {
  const liveLocation = `Let others follow your position in real time. People with access to the shared link will be able to view your location until you disable ${brand} Traffic.`;
  return {
    share_place_title: 'Check out {{title}}',
    share_new_place_title: 'Check out this place',
    share_route_title: 'Check out {{title}}',
    share_radar_title: 'View my live boat location',
    share_content_title: "Great, let's share:",
    share_content_description:
      'Remember that there is always a chance when sharing on social media that what you share could go to unexpected recepients.',
    facebook: 'Facebook',
    whatsapp: 'WhatsApp',
    share_more: 'More',
    go_online_to_share:
      'You can only use share functionality with an internet conection. Please check it and try again.',
    share_your_location_title: 'Share your location',
    share_your_location_text: liveLocation,
    save_shared: 'Save',
    share_using: 'or share using',
    share_your_location: 'Share your location',
    share_location_description: liveLocation,
    share_public_place_title: 'Check out {{name}}',
    share_public_place_message: `Click the link to open it in ${brand}! Link: {{url}}`,
    share_unknown_error: `${brand} was not able to save the share. Request a new share link from the owner to save this item.`,
    share_request_error: `${brand} could not get the shared item. Please check your internet connection and ask the owner to share again.`,
    share_location: 'Share location',
    share_saved_snackbar_message: '{{entity}} saved',
    shared_with_number: 'Shared with {{count}}',
    share_already_accepted: 'You have already answered this invitation.',
    share_is_owner: 'This item is your own, so there is nothing to save.',
    share_not_found: 'This item is no longer shared with you. Ask the owner to share it again.',
  };
};
