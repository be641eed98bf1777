import { useSelector } from 'react-redux';
import type { RootState } from '../store/types';
import { getIsInBackground } from './locationState';

/**
 * For what is drawn anew with each position. While something else is in front it stays as it was: Android keeps every change
 * until somebody looks, and a day in the pocket would fill the memory.
 */
export const useSelectorInFront = <Value>(select: (state: RootState) => Value): Value => {
  const isInBackground = useSelector(getIsInBackground);
  return useSelector(select, (drawn, now) => isInBackground || Object.is(drawn, now));
};
