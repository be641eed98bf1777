import { useScreenSize } from '@/core/deviceState/screenSize';
import { getBottomSheetWidth } from './layout';

/** Redraws its user when the window, and the sheet with it, has another width. */
export const useSheetWidth = () => {
  useScreenSize();
  return getBottomSheetWidth();
};
