import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { PaperIcon } from '@/ui/paper';
import type { PublicPlaceDetails, PublicPlaceReview } from '../publicPlace';
import { OrvaneUtilityStars } from './OrvaneUtilityStars';

const SCORES = [5, 4, 3, 2, 1];

/** How many reviews gave each number of stars, and the average with one decimal. */
export const computeReviewDistribution = (reviews: readonly PublicPlaceReview[]) => ({
  bars: SCORES.map((score) => ({ score, count: reviews.filter((review) => review.score === score).length })),
  average: (reviews.reduce((sum, { score = 0 }) => sum + score, 0) / reviews.length).toFixed(1),
  count: reviews.length,
});

/** What our own users think of a place, on the whole. */
export const ReviewSummary = memo(function ReviewSummary({ item }: { item: PublicPlaceDetails }) {
  const { on, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  if (!item.reviews?.length) {
    return null;
  }
  const { bars, average, count } = computeReviewDistribution(item.reviews);
  return (
    <View>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('summary')}
      </GorlinText>
      <View style={styles.columns}>
        <View style={styles.bars}>
          {bars.map(({ score, count: ofScore }) => (
            <View key={score} style={styles.row}>
              <GorlinText variant={TextVariant.Label1Regular} style={styles.score}>
                {String(score)}
              </GorlinText>
              <PaperIcon name="star" size={18} color={subOn} />
              <View style={styles.track}>
                <View style={[styles.bar, { width: `${(100 * ofScore) / count}%`, backgroundColor: on }]} />
              </View>
            </View>
          ))}
        </View>
        <View style={styles.average}>
          <GorlinText variant={TextVariant.Display3}>{average}</GorlinText>
          <OrvaneUtilityStars count={average} />
          <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
            {t('number_of_reviews', { count })}
          </GorlinText>
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignItems: 'center', gap: 24, marginTop: 12 },
  bars: { flex: 1, gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  score: { width: 12, textAlign: 'center' },
  track: { flex: 1 },
  // A score that nobody gave keeps a stub.
  bar: { height: 8, minWidth: 5, borderRadius: 4 },
  average: { alignItems: 'center', gap: 4 },
});
