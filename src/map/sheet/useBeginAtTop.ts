import { useEffect, useRef } from 'react';
import type { SheetMoves } from './sheetRow';

/** Scrolls up whenever a sheet shows something else: the last thing may have been left far down. */
export const useBeginAtTop = (
  scrollContainerTo: SheetMoves['scrollContainerTo'] | undefined,
  ...shown: unknown[]
) => {
  const last = useRef<unknown[]>([]);
  useEffect(() => {
    if (shown.some((part, index) => part !== last.current[index])) {
      last.current = shown;
      scrollContainerTo?.(0);
    }
  });
};
