import type { KeyboardEvent } from 'react';

/** A browser presses only buttons with the space bar by itself, and scrolls the page for everything else. */
export const pressWithSpace = (press: () => void) => ({
  onKeyDown: (event: KeyboardEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    if (!event.repeat) press();
  },
});
