import type { SelectedFromReferrer } from '@/chart/selection/selectedItem';
import type { Photo, Review, ReviewVote } from '@/core/items/photos';
import type { Place } from '../places/place';
import type { PartnerFields } from './partner/partnerPlace';

export type PublicPlacePhoto = Photo;
export type PublicPlaceReview = Review;
export type { ReviewVote };

/**
 * A harbor, anchorage or shop that everybody sees, as the cloud tells it, with what the partner's cruising guide adds.
 * One that only the partner knows has no `_id`.
 */
export interface PublicPlace extends Omit<Place, 'title'>, PartnerFields {
  promoted?: boolean;
  /** Others are still under review. */
  published?: boolean;
  tags?: string[];
  links?: Record<string, unknown>;
  phone_number?: string;
  website?: string;
  reviews?: PublicPlaceReview[];
  /** Over our own users' reviews; missing or 0 where there are none. */
  reviews_avg?: number;
  reviews_count?: number;
  /** Ours and the partner's together. */
  computedReviewsCount?: number;
  /** The partner's picture of it, from a search. */
  navilyMedia?: Record<string, unknown>;
  /** Of a place that is still loading: as the list had it. */
  rating?: number;

  /** When all of this was asked for. */
  request_timestamp?: string;
  selectedFrom?: SelectedFromReferrer;
  /** Its position in the list from which it was picked. */
  item_index?: number;
  /** Of the user's bookmark of it; `deleted` says that the bookmark is in the bin. */
  bookmark_id?: string;
}

/** What is known of a selected place, wherever it lies. */
export type PublicPlaceDetails = Omit<PublicPlace, 'geometry'>;
