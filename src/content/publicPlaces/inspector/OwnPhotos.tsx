import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { isClientId } from '@/core/ids';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { PLACE_TYPES } from '../../places/place';
import type { PublicPlaceDetails } from '../publicPlace';

const WITH_PHOTOS: (string | undefined)[] = [
  PLACE_TYPES.PUBLIC_PLACE,
  PLACE_TYPES.PUBLIC_BOOKMARK,
  PLACE_TYPES.PLACE,
  PLACE_TYPES.SAVED_PLACE,
];
const SHOWN = 2;

export const hasOwnPhotos = ({ _id, item_type, images }: PublicPlaceDetails) =>
  Boolean(_id && !isClientId(_id) && WITH_PHOTOS.includes(item_type) && images?.length);

interface Props {
  item: PublicPlaceDetails;
  onImagePress: () => void;
}

/** The first photos that our own users have taken of a place, and how many there are. */
export const OrvaneBottomSheetImageThumbnails = memo(function OrvaneBottomSheetImageThumbnails({
  item,
  onImagePress,
}: Props) {
  const { surface, on } = useGorlinTheme().theme.gorlinChips.UIInvertedDefault;
  const dimmed = usePictureStyle();
  const { images = [] } = item;
  return hasOwnPhotos(item) ? (
    <View>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('images')}
      </GorlinText>
      <View style={styles.row}>
        {images.slice(0, SHOWN).map(({ id, _id, links }, index) => (
          <TouchSurface
            key={id ?? _id ?? links?.url}
            accessibilityLabel={`${t('images')} ${index + 1}`}
            style={styles.photo}
            onPress={onImagePress}
          >
            <Image
              source={{ uri: links?.url }}
              resizeMethod="resize"
              accessibilityIgnoresInvertColors
              style={[styles.picture, dimmed]}
            />
            {index === 0 ? (
              <View style={[styles.strip, { backgroundColor: surface }]}>
                <GorlinText variant={TextVariant.Label2} color={on}>
                  {t('photos_available', { count: images.length })}
                </GorlinText>
              </View>
            ) : null}
          </TouchSurface>
        ))}
      </View>
    </View>
  ) : null;
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, marginTop: 12 },
  photo: { flex: 1, height: 120, borderRadius: 4, overflow: 'hidden' },
  picture: { width: '100%', height: '100%' },
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
