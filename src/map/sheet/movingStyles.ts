import { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { COVER_HEADER_WHITE_SPACE } from '@/chart/modes/layout';
import { reachable } from '@/chart/modes/overlayStyles';

// What moves with the sheet, without a redraw: `position` is the way from the top of the screen to the sheet.

/** Rides on the sheet's upper edge. Without a sheet it says so itself: a browser keeps what an animated style has set last. */
export const useRidingStyle = (position: SharedValue<number>, screenHeight: number, hasSheet: boolean) =>
  useAnimatedStyle(
    () => ({ transform: [{ translateY: hasSheet ? position.value - screenHeight : 0 }] }),
    [position, screenHeight, hasSheet],
  );

/** Of the sheet's handle, in points. */
const HANDLE = 13;

/** Slides in from above when the sheet comes near the top, and lies over the sheet's own header there. */
export const useCoverHeaderStyle = (
  position: SharedValue<number>,
  screenHeight: number,
  insets: { top: number; bottom: number },
) =>
  useAnimatedStyle(() => {
    const from = -2 * COVER_HEADER_WHITE_SPACE;
    const to = -COVER_HEADER_WHITE_SPACE + 2 * (insets.top + insets.bottom);
    const slidden = interpolate(position.value, [0, 0.1 * screenHeight], [to, from]);
    // Beside some notches it would go on and cover what stands below.
    const lowest = position.value - insets.top + HANDLE - COVER_HEADER_WHITE_SPACE;
    const translateY = Math.min(slidden, lowest);
    return { transform: [{ translateY }], ...reachable(translateY > from) };
  }, [position, screenHeight, insets.top, insets.bottom]);

interface FadingInput {
  hasSheet: boolean;
  isLayerSelectorVisible: boolean;
  isLandscape: boolean;
}

/** Gives way to a sheet that is drawn up. */
export const useFadingStyle = (
  position: SharedValue<number>,
  screenHeight: number,
  { hasSheet, isLayerSelectorVisible, isLandscape }: FadingInput,
) =>
  useAnimatedStyle(() => {
    if (!hasSheet) {
      return { opacity: 1, zIndex: 3, ...reachable(true) };
    }
    if (isLayerSelectorVisible) {
      return { opacity: 0, zIndex: 0, ...reachable(false) };
    }
    const gone = isLandscape ? 0.2 : 0.4;
    const opacity = interpolate(position.value, [gone * screenHeight, (gone + 0.2) * screenHeight], [0, 1]);
    // Beyond 1 on purpose: while it is whole it stands before the sheet, while it fades behind it.
    return { opacity, zIndex: opacity > 1 ? 3 : 0, ...reachable(opacity > 0) };
  }, [position, screenHeight, hasSheet, isLayerSelectorVisible, isLandscape]);
