/*
 * Chooses the content of the sheet from the activity in the store, the same value that the bar of
 * tabs sets.
 */
import { useSelector } from 'react-redux';
import { getMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { type SheetMoves, useBeginAtTop } from '@/chart/modes/sheetRow';
import { useIsAfterChart } from '@/chart/view/mapIsReady';
import { OrvaneActivityBottomSheetHome } from './home/HomeContent';
import { OrvaneActivityBottomSheetNavigate } from './navigate/NavigateContent';
import { ActivityBottomSheetPlan } from './plan/PlanContent';

/** What stands in the sheet while nothing on the chart is selected. */
export const OrvaneActivitiesBottomSheet = ({ scrollContainerTo }: SheetMoves) => {
  const activity = useSelector(getMapOverlayActivity);
  // Both hooks stand before the early return, because React needs the same hooks in the same order
  // at every render.
  useBeginAtTop(scrollContainerTo, activity);
  const isAfterChart = useIsAfterChart();
  if (!isAfterChart) {
    return null;
  }
  if (activity === ACTIVITY.HOME) {
    return <OrvaneActivityBottomSheetHome />;
  }
  // Navigation is the fallback: an activity other than home and plan ends up here too.
  return activity === ACTIVITY.PLAN ? <ActivityBottomSheetPlan /> : <OrvaneActivityBottomSheetNavigate />;
};
