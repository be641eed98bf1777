import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useStore } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { i18n, t } from '@/i18n/texts';
import { PaperIcon, PaperRectRipple } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import { PlacePlaceholder } from '../../publicPlaces/PlacePlaceholder';
import { getPlaceholder } from '../../publicPlaces/placeholders';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import { computeTagString } from '../../publicPlaces/publicPlaceFields';
import { updatePublicPlacesImageCache } from '../../publicPlaces/publicPlacesActions';
import { getPublicPlacesImageCache } from '../../publicPlaces/publicPlacesState';
import { OrvaneUtilityStars } from '../../publicPlaces/reviews/OrvaneUtilityStars';
import { OrvanePublicPlacesList as ids } from '../searchTestIds';

/** Stands in for photos, and looks the same wherever the place is listed. */
const Placeholder = ({ id, category }: { id: string; category?: string }) => {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const [picture, setPicture] = useState('');
  useEffect(() => {
    const remember = (placeId: string, chosen: string) =>
      dispatch(updatePublicPlacesImageCache(placeId, chosen));
    setPicture(getPlaceholder(category, id, getPublicPlacesImageCache(getState()), remember));
  }, [dispatch, getState, id, category]);
  return picture ? (
    <PlacePlaceholder picture={picture} style={styles.picture} />
  ) : (
    <View style={styles.picture} />
  );
};

interface RowProps {
  place: PublicPlaceFeature;
  disabled: boolean;
  onPress?: (place: PublicPlaceFeature) => void;
}

const PublicPlaceRow = ({ place, disabled, onPress }: RowProps) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const dimmed = usePictureStyle();
  const { id = '', name = '', categoryId, category, tags, images, ...rating } = place.properties;
  const photo = images?.[0]?.links?.url;
  return (
    <PaperRectRipple disabled={disabled} style={styles.row} onPress={() => onPress?.(place)}>
      <View style={styles.texts} testID={computeTestID(ids.PUBLIC_PLACE_LIST, name)}>
        <GorlinText variant={TextVariant.BodyMedium} numberOfLines={1}>
          {name}
        </GorlinText>
        {rating.computedAvgRating ? (
          <View style={styles.rating}>
            <OrvaneUtilityStars count={rating.computedAvgRating} size={18} showUnselected />
            <GorlinText variant={TextVariant.Label2} color={subOn}>
              {`(${rating.computedReviewsCount ?? 0})`}
            </GorlinText>
          </View>
        ) : null}
        <GorlinText variant={TextVariant.Label1Regular}>{categoryId && i18n.lookUp(categoryId)}</GorlinText>
        <GorlinText variant={TextVariant.Label2} color={subOn} numberOfLines={1}>
          {computeTagString(tags, i18n)}
        </GorlinText>
      </View>
      {photo ? (
        <Image source={{ uri: photo }} resizeMethod="resize" style={[styles.picture, dimmed]} />
      ) : (
        <Placeholder id={id} category={category} />
      )}
    </PaperRectRipple>
  );
};

interface Props {
  places?: readonly PublicPlaceFeature[];
  isLoading: boolean;
  /** Only to look at. */
  disabled?: boolean;
  onSelectPublicPlace?: (place: PublicPlaceFeature) => void;
}

/** Public places by name, with a photo. */
export const PublicPlacesList = ({
  places = [],
  isLoading,
  disabled = false,
  onSelectPublicPlace,
}: Props) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  if (isLoading || places.length === 0) {
    return (
      <View style={styles.message}>
        {isLoading ? null : <PaperIcon name="alert-circle-outline" size={26} color={subOn} />}
        <GorlinText color={subOn}>{t(isLoading ? 'search_loading' : 'search_nothing_found')}</GorlinText>
      </View>
    );
  }
  return (
    <View>
      {places.map((place, index) => (
        <PublicPlaceRow
          key={place.properties.id ?? index}
          place={place}
          disabled={disabled}
          onPress={onSelectPublicPlace}
        />
      ))}
    </View>
  );
};

const styles = StyleSheet.create({
  message: { alignItems: 'center', gap: 12, paddingTop: 24 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  texts: { flex: 1, gap: 4 },
  rating: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  picture: { width: 80, height: 100, borderRadius: 8 },
});
