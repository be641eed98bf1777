import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { User } from '@/core/session/user';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { i18n, t } from '@/i18n/texts';
import { getTimeAgoString } from '@/measures/readable';
import type { PublicPlaceDetails, PublicPlaceReview, ReviewVote } from '../publicPlace';
import { PublicPlacesReviewStarAndTextBlock } from './reviewTexts';
import { ReviewHeader } from './writers';

interface ThumbsUpProps {
  review: PublicPlaceReview;
  user: Pick<User, 'email'> | null | undefined;
  onPress: () => void;
}

/** Says how many have found a review useful, and that one has oneself. */
export const PublicPlacesThumbsUp = memo(function PublicPlacesThumbsUp({
  review,
  user,
  onPress,
}: ThumbsUpProps) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const up = (review.votes ?? []).filter(({ vote }) => vote === 'up');
  const isMine = up.some(({ user_email }) => user_email !== undefined && user_email === user?.email);
  const label = up.length > 0 ? String(up.length) : t('useful_questionmark');
  return (
    <View style={styles.vote}>
      <GorlinIconButton
        iconName={GorlinIcons.Like}
        mode={ButtonMode.Text}
        size={ButtonSize.Small}
        color={isMine ? ButtonColor.BrandPrinciple : ButtonColor.UI1}
        accessibilityLabel={t('useful_questionmark')}
        onPress={onPress}
      />
      <TouchSurface accessibilityLabel={label} onPress={onPress}>
        <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
          {label}
        </GorlinText>
      </TouchSurface>
    </View>
  );
});

interface Props {
  item: PublicPlaceDetails;
  user: ThumbsUpProps['user'];
  sortedReviews?: readonly PublicPlaceReview[];
  onReportPress: (placeId: string, reviewId: string, vote: ReviewVote['vote']) => void;
}

/** What others say of a place. */
export const PublicPlaceReviewList = memo(function PublicPlaceReviewList({
  item,
  user,
  sortedReviews = [],
  onReportPress,
}: Props) {
  const now = Date.now();
  const { _id: placeId = '' } = item;
  return sortedReviews.map((review) => (
    <View key={review._id}>
      <ReviewHeader
        imageUrl={review.links?.profile_href}
        title={`${review.user_first_name ?? ''} ${review.user_last_name ?? ''}`}
        subtitle={getTimeAgoString(review.created_at, now, i18n)}
      />
      <View style={styles.said}>
        <PublicPlacesReviewStarAndTextBlock score={review.score} comment={review.comment} />
        <PublicPlacesThumbsUp
          review={review}
          user={user}
          onPress={() => onReportPress(placeId, review._id, 'up')}
        />
      </View>
    </View>
  ));
});

const styles = StyleSheet.create({
  vote: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  said: { marginLeft: 56 },
});
