import { useEffect } from 'react';
import type { SystemReport } from '../report';
import { goBackToTopScreen } from '../reportNavigation';

/** Without a report there is nothing to show, and the list of all is the place to be. */
export const useReportOrHome = (report?: SystemReport) => {
  const isGone = !report;
  useEffect(() => {
    if (isGone) goBackToTopScreen();
  }, [isGone]);
  return report;
};
