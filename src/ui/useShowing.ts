import { useState } from 'react';

/** Numbers what is shown, as a key: the next one is drawn anew, and takes nothing over from the one before. */
export const useShowing = (shown: object | null) => {
  const [showing, setShowing] = useState({ shown, number: 0 });
  if (showing.shown !== shown) setShowing({ shown, number: showing.number + 1 });
  return showing.number;
};
