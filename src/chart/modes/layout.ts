import { Dimensions } from 'react-native';
import { platform } from '@/platform';

// What surrounds the chart is laid out by these numbers, in points; the camera keeps clear of it by the same ones.

/** Of the second map, at the left of a split screen. */
export const LEFT_MAP_WIDTH = 450;
/** The same with the line beside it. */
export const SECOND_MAP_WIDTH = LEFT_MAP_WIDTH + 8;
export const SIDE_BAR_WIDTH = 64;
export const PANEL_WIDTH = 400;
export const AUTO_ROUTE_BOTTOM_BAR_OVERFLOW_HEIGHT = 32;
export const AUTO_ROUTE_SEARCH_HEADER_HEIGHT = 100;
/** The strip of departures, and the most of a box with weather. */
export const ROUTE_WEATHER_BOTTOM_HEIGHT = 180;
export const MAP_OVERLAY_HELPER_TEXT_HEIGHT = 75;
export const TIP_BOX_OFFSET = 20;
export const MEASUREMENT_DISTANCE_BOTTOM_BAR_HEIGHT = 92;
export const EDIT_LOCATION_BOTTOM_BAR_HEIGHT = 228;
export const EDIT_LOCATION_FROM_TRACK_BOTTOM_BAR_HEIGHT = 272;
/** What a sheet leaves to the buttons beside it, with the room around them. */
const BUTTONS_WIDTH = 73;
/** Of a tablet's sheet. */
export const BOTTOM_SHEET_WIDTH = 375;
export const PADDING_TOP = 18;
/** The header of a sheet that covers the screen slides in over this way. */
export const COVER_HEADER_WHITE_SPACE = 96;

const hasNotch = () => platform().device.hasNotch();
const isIOS = () => platform().device.os === 'ios';

export const getExtraPaddingBottom = () => (hasNotch() ? 24 : 0);
export const getAutoRouteBottomBarHeight = () => 110 + getExtraPaddingBottom();
export const getHeaderHeight = () => (hasNotch() ? 100 : 62);
export const getHeaderPaddingHeight = () => {
  if (hasNotch()) {
    return 46;
  }
  return isIOS() ? 16 : 0;
};
/** Where the controls below the header begin. A header beside a notch has its padding within. */
export const getHeaderHeightWithPadding = () =>
  hasNotch() ? getHeaderHeight() : getHeaderPaddingHeight() + getHeaderHeight();

/** A phone's sheet is as wide as the phone held upright. Beside another application the window may hardly be wider. */
export const getBottomSheetWidth = () => {
  const { isTablet, screenSize } = platform().device;
  const { width, height } = screenSize();
  if (isTablet()) {
    return BOTTOM_SHEET_WIDTH;
  }
  return width > height ? Math.min(height, width - BUTTONS_WIDTH) : width;
};
/** Of the panel that slides over the map. */
export const getOverlayHeight = () => Math.max((Dimensions.get('screen').height * 2) / 3, 320);

/** The narrowest phones, and the width from which two things fit beside each other. */
export const NARROW_SCREEN_MIN_WIDTH = 320;
export const WIDE_SCREEN_MIN_WIDTH = 768;

export const isSmallScreen = Dimensions.get('window').width === NARROW_SCREEN_MIN_WIDTH;
export const isWideScreen = () => Dimensions.get('window').width >= WIDE_SCREEN_MIN_WIDTH;
export const isLandscapeScreen = isWideScreen();
