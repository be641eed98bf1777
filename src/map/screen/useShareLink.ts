import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getDeepLinkingParams } from '@/app/incomingLinks/deepLinking';
import { store } from '@/app/store/holder';
import { getShareDetails } from '@/content/shares/shareDetails';
import { getSelectedItem } from '../selection/selectionSelectors';

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** Opens what a link to somebody else's item leads to, also while the map is open. */
export const useShareLink = () => {
  const params = useSelector(getDeepLinkingParams);
  const id = textOf(params?.responseId);
  const secret = textOf(params?.responseSecret);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another invitation is what makes another link
  useEffect(() => {
    const { dispatch, getState } = store();
    const selected = getSelectedItem(getState());
    const isShown = selected && 'responseSecret' in selected && selected.responseSecret === secret;
    if (id && secret && !isShown) {
      dispatch(getShareDetails(id, secret));
    }
  }, [id]);
};
