import { BottomSheetContainer } from '../sheet/BottomSheetContainer';

/** What lies over the chart. The selector of the chart's layers gets its place here too. */
export const OrvaneMapOverlay = () => <BottomSheetContainer />;
