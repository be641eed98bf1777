/*
 * Wraps the hide action in a callback without arguments, which can serve directly as a press
 * handler.
 */
import { useCallback } from 'react';
import { useAppDispatch } from '@/core/store/hooks';
import { hideModal } from './modalsState';

/** How every modal closes itself. */
export const useHideModal = () => {
  const dispatch = useAppDispatch();
  return useCallback(() => {
    dispatch(hideModal());
  }, [dispatch]);
};
