import { useSyncExternalStore } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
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

const getRoute = () => navigationUtils.getCurrentRoute();

/**
 * The height of the highest header that the open screen may have, below the status bar. On the chart that is the way
 * out of what is done there, or the top of a tablet's sheet; where it only shows the boat there is none.
 */
export const useHeaderHeight = () => {
  const { height } = useWindowDimensions();
  const route = useSyncExternalStore(subscribe, getRoute, getRoute);
  const isChartAtRest = useSelector(getMapOverlayRootMode) === ROOT_MODE.ACTIVITY;
  const isChart = route === 'MapWrapperScreen';
  if (!route || (isChart && isChartAtRest)) return 0;
  return HeaderSize.small + (!isChart && height > LOW_SCREEN ? TITLE_ROW : 0);
};
