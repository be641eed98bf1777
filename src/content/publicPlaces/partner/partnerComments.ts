import { createSelector } from '@reduxjs/toolkit';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { RootState } from '@/core/store/types';
import { spokenLanguage } from '@/i18n/texts';
import { getDateCompareFunction } from '@/measures/time';
import type { PublicPlaceDetails, PublicPlaceReview } from '../publicPlace';
import type { CommentAuthor, NavilyComment } from './partnerPlace';

/** What somebody says of a place, a user of ours or of the partner's. */
export interface PlaceComment {
  author?: CommentAuthor;
  comment?: string;
  score?: number;
  updated_at: string;
  /** Only of our users: who it was, and the review and place by which the cloud knows it. */
  localUserId?: string;
  localCommentId?: string;
  placeId?: string;
}

const ofOurs = (review: PublicPlaceReview): PlaceComment => ({
  author: { firstName: review.user_first_name, lastName: review.user_last_name },
  comment: review.comment,
  score: review.score,
  updated_at: review.updated_at ?? review.created_at,
  localUserId: review._user_id,
  localCommentId: review._id,
  placeId: review._place_id,
});

const ofPartners =
  (language: string) =>
  ({ author, message = {}, note, updatedAt = '' }: NavilyComment): PlaceComment => ({
    author,
    comment:
      message.originalLanguage === language ? message.original : message.translated || message.original,
    score: note,
    updated_at: updatedAt,
  });

const newestFirst = getDateCompareFunction('updated_at');

/** All that is said of the selected place, the newest first, in the user's language where that is possible. */
export const getLocalAndNavilyCommentsForPlace = createSelector(
  (state: RootState) => getSelectedItem(state)?.reviews,
  (state: RootState) => {
    const place: PublicPlaceDetails | null = getSelectedItem(state);
    return place?.navilyData?.comments;
  },
  () => spokenLanguage(),
  (reviews = [], comments = [], language): PlaceComment[] =>
    [...reviews.map(ofOurs), ...comments.map(ofPartners(language))].sort(newestFirst),
);
