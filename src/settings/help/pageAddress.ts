import { URLS } from '@/core/config';

/** Of a document that was brought to the phone. No service can reach it there. */
export const pathOnPhone = (address: string) => /^(?:file:\/\/)?(\/.*)$/.exec(address)?.[1];

/** Where a link to a video has its id. */
const VIDEO_ID = /(?:\?v=|\/embed\/|\/watch\/|youtu\.be\/|\/v\/|\/e\/|\/\?v=|&v=|&list=.*&index=)([\w-]{11})/;
export const videoIdIn = (link: string) => VIDEO_ID.exec(link)?.[1];

export const generateYoutubeUrl = (id: string) => `${URLS.VIDEO_SITE}/embed/${id}`;

/** Under which address a link shows what it leads to. */
export const pageAddress = (link: string): string => {
  if (link.includes('.pdf')) {
    return `${URLS.DOCUMENT_VIEWER}/gview?embedded=true&url=${link}`;
  }
  const id = link.includes('youtube') ? videoIdIn(link) : undefined;
  return id ? generateYoutubeUrl(id) : link;
};
