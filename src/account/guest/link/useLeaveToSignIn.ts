import { useCallback } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { resetToSignedOutAction } from '../../startup';

/** Back to where somebody signs in by hand. */
export const useLeaveToSignIn = () => {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    navigationUtils.reset(['SignedOutScreen']);
    dispatch(resetToSignedOutAction());
  }, [dispatch]);
};
