import { memo } from 'react';
import { View } from 'react-native';
import { SEARCH_TYPES } from '@/chart/selection/selectedItem';
import type { User } from '@/core/session/user';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PLACE_TYPES } from '../../places/place';
import type { PublicPlaceDetails, PublicPlaceReview } from '../publicPlace';
import { OrvaneUtilityStars } from './OrvaneUtilityStars';
import { commentOwnerActions, EDIT_REVIEW } from './reviewActions';
import { PublicPlacesReviewStarAndTextBlock } from './reviewTexts';
import { ReviewHeader } from './writers';

interface Props {
  item: PublicPlaceDetails | null;
  user: User | null | undefined;
  userReview?: PublicPlaceReview;
  isReviewed: boolean;
  onCreateReviewPress: (score: number) => void;
  onEditReview: () => void;
  onDeleteReview: (placeId: string, reviewId: string) => void;
}

const RATED: (string | undefined)[] = [PLACE_TYPES.PUBLIC_PLACE, SEARCH_TYPES.SEARCH_RESULT];

/** A town that a search has found has no id, and can't be rated. */
export const canBeRated = (item: PublicPlaceDetails | null, user: Props['user']) =>
  Boolean(item?._id && user && RATED.includes(item.item_type));

/** What the user says of a place, or the stars to say it with. */
export const PublicPlacesYourReview = memo(function PublicPlacesYourReview({
  item,
  user,
  userReview,
  isReviewed,
  onCreateReviewPress,
  onEditReview,
  onDeleteReview,
}: Props) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const placeId = item?._id;
  if (!placeId || !user || !canBeRated(item, user)) {
    return null;
  }
  const review = isReviewed ? userReview : undefined;
  return (
    <View>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('your_review')}
      </GorlinText>
      <ReviewHeader
        imageUrl={user.links?.profile_href}
        title={`${user.first_name ?? ''} ${user.last_name ?? ''}`}
        subtitle={t('public_post')}
        actionItems={review && commentOwnerActions}
        onActionPress={(action) =>
          action === EDIT_REVIEW ? onEditReview() : review && onDeleteReview(placeId, review._id)
        }
      />
      {review ? (
        <PublicPlacesReviewStarAndTextBlock score={review.score} comment={review.comment} />
      ) : (
        <OrvaneUtilityStars count={5} size={36} color={subOn} fullWidth onPress={onCreateReviewPress} />
      )}
    </View>
  );
});
