import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { SelectedFromReferrer } from '@/chart/selection/selectedItem';
import { useAppDispatch } from '@/core/store/hooks';
import { SkeletonPlaceholderAnimation } from '@/design';
import { StripList } from '@/design/strip/Strip';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import { selectPublicPlaceFeature } from '../../publicPlaces/selectPublicPlace';
import { IMAGE_HEIGHT, IMAGE_WIDTH, PLACE_CARD_HEIGHT, PLACE_CARD_WIDTH, PlaceCard } from './PlaceCard';

/** Cards beside each other, which come to rest one at a time. */
export const NearbyItems = ({ places }: { places: readonly PublicPlaceFeature[] }) => {
  const dispatch = useAppDispatch();
  const styleURL = useSelector(getTelvarStyleURL);
  return (
    <StripList
      data={places}
      keyExtractor={(_place, index) => String(index)}
      initialNumToRender={3}
      windowSize={3}
      getItemLayout={(_places, index) => ({
        index,
        length: PLACE_CARD_WIDTH,
        offset: index * PLACE_CARD_WIDTH,
      })}
      snapToInterval={PLACE_CARD_WIDTH}
      snapToAlignment="start"
      decelerationRate={0.8}
      style={styles.strip}
      renderItem={({ item, index }) => (
        <PlaceCard
          place={item}
          styleURL={styleURL}
          onPress={() => dispatch(selectPublicPlaceFeature(item, SelectedFromReferrer.ExploreNearby, index))}
        />
      )}
    />
  );
};

/** Stands there until the marinas come. */
export const NearbyPlaceholder = () => (
  <View style={styles.loading}>
    {['first', 'second', 'third'].map((card) => (
      <SkeletonPlaceholderAnimation key={card}>
        <View style={styles.card}>
          <View style={styles.picture} />
          <View style={styles.bar} />
          <View style={[styles.bar, styles.shortBar]} />
        </View>
      </SkeletonPlaceholderAnimation>
    ))}
  </View>
);

const styles = StyleSheet.create({
  // The pictures begin where the card's title does.
  strip: { marginHorizontal: -10 },
  loading: { flexDirection: 'row', height: PLACE_CARD_HEIGHT, overflow: 'hidden' },
  card: { width: PLACE_CARD_WIDTH, gap: 8, paddingVertical: 10 },
  picture: { width: IMAGE_WIDTH, height: IMAGE_HEIGHT, borderRadius: 8 },
  bar: { width: IMAGE_WIDTH, height: 12, borderRadius: 6 },
  shortBar: { width: 90 },
});
