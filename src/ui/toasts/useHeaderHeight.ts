import { useSyncExternalStore } from 'react';
import { useWindowDimensions } from 'react-native';
import { navigatorRef } from '@/core/navigation/navigationUtils';
import { HeaderSize } from '@/design/header/headerSizes';
import { isRecord } from '@/platform/isRecord';
import { LOW_SCREEN } from '../screens/FieldScreen';

/** Of a title that has a row of its own, below the buttons. */
const TITLE_ROW = 64;

const subscribe = (onChange: () => void) => {
  const stops = [navigatorRef.addListener('options', onChange), navigatorRef.addListener('state', onChange)];
  return () => {
    for (const stop of stops) stop();
  };
};

const hasHeader = () => {
  const options = navigatorRef.isReady() && navigatorRef.getCurrentOptions();
  return isRecord(options) && options.headerShown !== false;
};

/** The height of the highest header that the open screen may have, below the status bar. The chart has none. */
export const useHeaderHeight = () => {
  const { height } = useWindowDimensions();
  const isThere = useSyncExternalStore(subscribe, hasHeader, hasHeader);
  return isThere ? HeaderSize.small + (height > LOW_SCREEN ? TITLE_ROW : 0) : 0;
};
