import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';

/** Something takes a while. */
export const BusyStep = (texts: { title: string; detailInfo: string }) => (
  <TrollingMotorGuideScreen {...texts}>
    <PaperActivityIndicator size="large" />
  </TrollingMotorGuideScreen>
);
