import type { CopyText } from './clipboard';

/** A page that came over plain HTTP from another machine has no clipboard. */
export const copyText: CopyText = async (text) => {
  await navigator.clipboard.writeText(text);
};
