import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useReturn } from '@/core/deviceState/useReturn';
import { useAppDispatch } from '@/core/store/hooks';
import { findWatch } from './watchOperations';

/** For a screen that depends on the watch: its user may come back to it from setting that up. */
export const useFindWatch = () => {
  const dispatch = useAppDispatch();
  const find = useCallback(() => {
    dispatch(findWatch());
  }, [dispatch]);
  useFocusEffect(find);
  useReturn(find);
};
