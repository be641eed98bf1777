import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { setSelectionCamera } from '@/chart/camera/cameraActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { useAppDispatch } from '@/core/store/hooks';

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
