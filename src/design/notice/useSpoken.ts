import { useEffect } from 'react';
import { platform } from '@/platform';

/** A live region is read by browsers alone, and not by all of them where it comes with its text. */
const SILENT = { role: 'status', 'aria-live': 'off' } as const;

/**
 * Has a notice read aloud as it comes, and when it changes. The answer is for what shows it, so that nobody hears it
 * twice. Only an alarm is urgent: whatever else is would cut it short.
 */
export const useSpoken = (texts: readonly (string | undefined)[], isUrgent = false) => {
  const said = texts.filter(Boolean).join('. ');
  useEffect(() => {
    const { appState, say } = platform();
    let isDue = said !== '';
    const sayInFront = () => {
      if (!isDue || !appState.isActive()) return;
      isDue = false;
      say(said, isUrgent);
    };
    sayInFront();
    // Nobody hears what is said behind a locked screen, and there most alarms come.
    return isDue ? appState.subscribe(sayInFront) : undefined;
  }, [said, isUrgent]);
  return SILENT;
};
