import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/app/store/hooks';
import { setSelectionCamera } from '../model/cameraActions';
import { getSelectedItem } from '../selection/selectionSelectors';

/** What the inspectors show. The map brings it into sight. */
export const useInspectedItem = () => {
  const dispatch = useAppDispatch();
  const item = useSelector(getSelectedItem);
  useEffect(() => {
    if (item) {
      dispatch(setSelectionCamera(true));
    }
  }, [dispatch, item]);
  return item;
};
