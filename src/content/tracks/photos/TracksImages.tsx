import { StyleSheet } from 'react-native';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { GorlinIcon, GorlinIcons } from '@/design';
import { Strip } from '@/design/strip/Strip';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { TracksImages as ids } from '../trackTestIds';
import { keyOfPhoto, PhotoThumbnail } from './PhotoThumbnail';

interface Props {
  /** Oldest first. */
  images?: readonly SelectedPhoto[];
  /** Counts from the newest, as the strip does. */
  onPress: (index: number) => void;
}

/** Nobody takes photos of boats where the longitude is exactly 0: there it means that it isn't known. */
const hasPosition = (photo: SelectedPhoto) => 'longitude' in photo && Boolean(Number(photo.longitude));

/** The photos of a track in a row, the newest first. */
export const TracksImages = ({ images, onPress }: Props) =>
  images ? (
    <Strip contentContainerStyle={styles.strip}>
      {images.toReversed().map((photo, index) => (
        <TouchSurface
          key={keyOfPhoto(photo)}
          accessibilityLabel={`${t('photos')} ${index + 1}`}
          style={styles.photo}
          onPress={() => onPress(index)}
        >
          <PhotoThumbnail photo={photo} />
          {hasPosition(photo) ? (
            <GorlinIcon
              name={GorlinIcons.Location}
              size={18}
              color="white"
              containerStyle={styles.mark}
              testID={ids.IMAGE_ICON}
            />
          ) : null}
        </TouchSurface>
      ))}
    </Strip>
  ) : null;

const styles = StyleSheet.create({
  strip: { flexGrow: 1, justifyContent: 'flex-end', gap: 8 },
  photo: { width: 70, height: 70 },
  mark: { position: 'absolute', top: 2, right: 2 },
});
