import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getShareDetails } from '@/content/items/shares/shareDetails';
import { store } from '@/core/store/holder';
import { isRecord } from '@/platform/isRecord';

/** Opens what a link to somebody else's item leads to. Each link comes with parameters for this screen. */
export const useShareLink = () => {
  const { params } = useRoute();
  useEffect(() => {
    const { responseId, responseSecret } = isRecord(params) ? params : {};
    if (typeof responseId !== 'string' || typeof responseSecret !== 'string') {
      return;
    }
    const { dispatch, getState } = store();
    const selected = getSelectedItem(getState());
    if (!selected || !('responseSecret' in selected) || selected.responseSecret !== responseSecret) {
      dispatch(getShareDetails(responseId, responseSecret));
    }
  }, [params]);
};
