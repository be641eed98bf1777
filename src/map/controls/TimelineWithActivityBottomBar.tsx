import { OverlayTimeline } from '@/features/weather/overlay/OverlayTimeline';
import { MainNavigatorBar } from '../activities/MainNavigatorBar';

/** Below the weather on the chart: its hour, and the ways to the sheets. */
export const TimelineWithActivityBottomBar = () => (
  <>
    <OverlayTimeline />
    <MainNavigatorBar />
  </>
);
