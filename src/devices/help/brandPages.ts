import { NATIVE_URLS } from '@/core/config';
import { AppIdentifierType, NATIVE_APP_IDENTIFIER } from '@/core/config/edition';
import type { AppIdentifier } from '@/core/config/editions';
import { openUrl } from '@/core/systemLinks/systemLinks';

const { Tovric, Brivel, Caldrin, Dovrak } = AppIdentifierType;
const { TOVRIC_START, BRIVEL_START, CALDRIN_START, DOVRAK_START } = NATIVE_URLS;

/** What the brand has written about its devices. */
const EXTERNAL_DOCUMENTATION_URLS: Record<AppIdentifier, string> = {
  [Dovrak]: `${DOVRAK_START}/downloads/`,
  [Caldrin]: `${CALDRIN_START}/downloads/`,
  [Brivel]: `${BRIVEL_START}/downloads/`,
  [Tovric]: `${TOVRIC_START}/support/`,
};

/** Where the brand offers the software of its devices, for who brings it to them by hand. */
const DOWNLOAD_PAGE_URLS: Record<AppIdentifier, string> = {
  [Dovrak]: `${DOVRAK_START}/downloads/software/`,
  [Caldrin]: `${CALDRIN_START}/downloads/software/`,
  [Brivel]: `${BRIVEL_START}/downloads/software/`,
  [Tovric]: `${TOVRIC_START}/support/`,
};

export const openExternalDocumentation = () => openUrl(EXTERNAL_DOCUMENTATION_URLS[NATIVE_APP_IDENTIFIER]);
export const generateDownloadUrl = () => DOWNLOAD_PAGE_URLS[NATIVE_APP_IDENTIFIER];
