import { useSyncExternalStore } from 'react';
import { useWindowDimensions } from 'react-native';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import { HeaderSize } from '@/design/header/headerSizes';
import { LOW_SCREEN } from '../screens/FieldScreen';

/** Of a title that has a row of its own, below the buttons. */
const TITLE_ROW = 64;

const subscribe = (onChange: () => void) => {
  const stops = [navigatorRef.addListener('ready', onChange), navigatorRef.addListener('state', onChange)];
  return () => {
    for (const stop of stops) stop();
  };
};

/** Some screens draw their own, of which the navigation knows nothing. */
const hasHeader = () => {
  const route = navigationUtils.getCurrentRoute();
  return Boolean(route) && route !== 'MapWrapperScreen';
};

/** The height of the highest header that the open screen may have, below the status bar. The chart has none. */
export const useHeaderHeight = () => {
  const { height } = useWindowDimensions();
  const isThere = useSyncExternalStore(subscribe, hasHeader, hasHeader);
  return isThere ? HeaderSize.small + (height > LOW_SCREEN ? TITLE_ROW : 0) : 0;
};
