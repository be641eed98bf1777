import { URLS } from '@/core/config';
import { videoIdIn } from '@/settings/help/pageAddress';

/** The address of a picture of the video to which a link leads. */
export const extractYoutubeVideoPreview = (link = '') => {
  const id = videoIdIn(link);
  return id && `${URLS.VIDEO_PICTURES}/vi/${id}/0.jpg`;
};
