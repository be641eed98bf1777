import { useEffect } from 'react';
import { useStore } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { onMirroringScreenClosed } from './mirroring';
import { getMfdMirroringSessionID } from './mirroringState';

/** The session ends with its last screen, whichever way leads out of that. */
export const useEndOfSession = () => {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  useEffect(() => {
    const sessionId = getMfdMirroringSessionID(getState());
    return () => dispatch(onMirroringScreenClosed(sessionId));
  }, [dispatch, getState]);
};
