import { memo } from 'react';
import { BottomSheetContainer } from '../sheet/BottomSheetContainer';

/** What lies over the chart; it draws by itself. The selector of the chart's layers gets its place here too. */
export const OrvaneMapOverlay = memo(function OrvaneMapOverlay() {
  return <BottomSheetContainer />;
});
