import { TimelineBottomBar } from '@/content/routes/weather/timeline/TimelineBottomBar';
import { MainNavigatorBar } from '../activities/MainNavigatorBar';

/** Below the weather on the chart: its hour, and the ways to the sheets. */
export const TimelineWithActivityBottomBar = () => (
  <>
    <TimelineBottomBar />
    <MainNavigatorBar />
  </>
);
