import { StyleSheet, View } from 'react-native';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import type { PublicPlaceDetails } from '../publicPlace';
import { OrvaneUtilityStars } from './OrvaneUtilityStars';

/** What a place is worth to those who have been there. */
export const RatingInfo = ({ selectedItem }: { selectedItem: SelectedItem }) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { computedAvgRating, reviews_avg }: PublicPlaceDetails = selectedItem;
  const rating = computedAvgRating || reviews_avg;
  return rating ? (
    <View style={styles.row}>
      <OrvaneUtilityStars count={rating} showUnselected />
      <GorlinText variant={TextVariant.Label1Regular} color={subOn}>
        {rating.toFixed(1)}
      </GorlinText>
    </View>
  ) : null;
};

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center' } });
