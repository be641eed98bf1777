import { errorMessageOf } from '@/core/errorMessage';
import type { AppDispatch, AppThunk, RootState } from '@/core/store/types';
import { i18n } from '@/i18n/texts';
import { downloadItems } from '../../items/download';
import { getComputedNavilyData } from '../partner/partnerData';
import { ifPartnerTells } from '../partner/partnerFields';
import type { NavilyPlace } from '../partner/partnerPlace';
import { callNavilyPlace, getNavilyCategoryFetchType } from '../partner/partnerRequests';
import { addNavilyCachedPlace, getCachedNavilyPlaces, isSamePartnerId } from '../partner/partnerState';
import { type Bookmark, bookmarkIdOf } from './bookmark';
import { callGetBookmarks } from './bookmarkRequests';
import { getBookmarksFailure, getBookmarksRequest, getBookmarksSuccess } from './bookmarksState';

const isThere = (place: Partial<NavilyPlace> = {}): place is NavilyPlace => place.id !== undefined;

/** The cloud doesn't know the partner's places: each is asked for once, and kept. */
const withPartnerPlace =
  (state: RootState, dispatch: AppDispatch) =>
  async (bookmark: Bookmark): Promise<Bookmark> => {
    const { object_id: id, object_category: category } = bookmark;
    const known = getCachedNavilyPlaces(state).find((place) => isSamePartnerId(place.id, id));
    const place = known ?? (await ifPartnerTells(callNavilyPlace(getNavilyCategoryFetchType(category), id)));
    if (!isThere(place)) {
      // The bookmark stays, and shows once the partner has told something to show.
      return bookmark;
    }
    if (!known) {
      dispatch(addNavilyCachedPlace(place));
    }
    return { ...bookmark, public_place: getComputedNavilyData(place, undefined, i18n, category) };
  };

/** Replaces the whole list by the cloud's: bookmarks of our own public places first, then the partner's. */
export const getBookmarks = (): AppThunk<Promise<void>> => (dispatch) =>
  dispatch(
    downloadItems({
      itemsOf: (state) => state.bookmarks.bookmarks,
      keyIn: bookmarkIdOf,
      request: getBookmarksRequest,
      fetch: async (state) => {
        const [own, partners] = await Promise.all([callGetBookmarks(), callGetBookmarks(true)]);
        return [...own, ...(await Promise.all(partners.map(withPartnerPlace(state, dispatch))))];
      },
      merge: (copy, ours) => (copy.public_place ? copy : { ...copy, public_place: ours.public_place }),
      success: getBookmarksSuccess,
      failure: (error) => getBookmarksFailure(errorMessageOf(error), error),
    }),
  );
