import { ORVANE_MAP_SELECTION_ZOOM } from '@/chart/mapConstants';
import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { clearDeepLinkParams } from '@/core/links/deepLinking';
import { API, HTTP_METHODS, networkRequest } from '@/core/rest';
import { getUserToken } from '@/core/rest/userTokens';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import { shareRequestError } from '@/ui/dialogs/shareDialogs';
import type { Share, ShareDetail } from './share';
import { getShareDetailFailure, getShareDetailRequest, getShareDetailSuccess } from './sharesActions';

const SHARED_ITEM_TYPES: Partial<Record<string, string>> = {
  place: 'SHARED_PLACE',
  route: 'SHARED_ROUTE',
  track: 'SHARED_TRACK',
};
export const getSharedItemType = (objectType: string) => SHARED_ITEM_TYPES[objectType] ?? null;

/** Both values come from a link that anybody may have written. */
export const computeShareDetailsUrl = (id: string, key: string, base = API.API_LIST.REST) => {
  const [invitation, secret] = [encodeURIComponent(id), encodeURIComponent(key)];
  return `${base}/invitations/${invitation}?id=${invitation}&secret_key=${secret}`;
};

type Invitation = Pick<Share, 'object_type' | 'place' | 'route' | 'track'>;

const callGetShareDetails = (token: string, id: string, key: string) =>
  networkRequest<Invitation>(computeShareDetailsUrl(id, key), HTTP_METHODS.GET, { token });

export const toShareDetail = (
  { object_type, track, place, route }: Invitation,
  responseId: string,
  responseSecret: string,
): ShareDetail => ({
  ...(track ?? place ?? route),
  responseId,
  responseSecret,
  object_type,
  item_type: getSharedItemType(object_type) ?? undefined,
});

/** Shows on the chart what a link to somebody else's item leads to. */
export const getShareDetails =
  (responseId: string, responseSecret: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    dispatch(getShareDetailRequest());
    try {
      const invitation = await callGetShareDetails(getUserToken(getState()), responseId, responseSecret);
      if (!isSameUser()) {
        return;
      }
      if (!invitation.track && !invitation.place && !invitation.route) {
        throw new Error('Shared item not found');
      }
      const detail = toShareDetail(invitation, responseId, responseSecret);
      const selected = { ...toSelectedItem(detail), item_zoom_level: ORVANE_MAP_SELECTION_ZOOM };
      if (!selected.geometry) {
        throw new Error('Coordinates for shared item are empty');
      }
      dispatch(selectItemAndResetBottomSheet(selected, true));
      dispatch(clearDeepLinkParams());
      dispatch(getShareDetailSuccess(detail));
    } catch (error) {
      dispatch(getShareDetailFailure(error));
      shareRequestError();
    }
  };
