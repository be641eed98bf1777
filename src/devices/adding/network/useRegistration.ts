import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';

/** Registers what a list shows, and ends that when the list isn't in front any more: units may take long to answer. */
export const useRegistration = (register: (signal: AbortSignal) => AppThunk<Promise<void>>) => {
  const dispatch = useAppDispatch();
  const run = useRef<AbortController>(undefined);
  const [isBusy, setIsBusy] = useState(false);
  useFocusEffect(useCallback(() => () => run.current?.abort(), []));
  const start = async () => {
    run.current = new AbortController();
    setIsBusy(true);
    await dispatch(register(run.current.signal));
    setIsBusy(false);
  };
  return { isBusy, start };
};
