import { useState } from 'react';
import { platform } from '@/platform';
import type { FileDetails } from '@/platform/files/files';

/** What was known of a file when it was last looked at. Looking for one that isn't there changes nothing. */
export const useFileDetails = (path: string) => {
  const [details, setDetails] = useState<FileDetails>();
  return { details, look: async () => setDetails(await platform().files.details(path)) };
};
