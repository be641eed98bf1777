import { useEffect } from 'react';
import { platform } from '@/platform';

/**
 * Has a notice read aloud as it comes, and when it changes. One that does so is no live region itself, or it would be
 * read twice.
 */
export const useSpoken = (texts: readonly (string | undefined)[], isUrgent = false) => {
  const said = texts.filter(Boolean).join('. ');
  useEffect(() => {
    if (said) platform().say(said, isUrgent);
  }, [said, isUrgent]);
};
