import { type GuideScreenProps, TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator } from '@/ui/paper';

/** A step of a guide that takes a while, and leads on by itself. */
export const BusyStep = (texts: Pick<GuideScreenProps, 'step' | 'title' | 'detailInfo'>) => (
  <TrollingMotorGuideScreen {...texts}>
    <PaperActivityIndicator size={120} />
  </TrollingMotorGuideScreen>
);
