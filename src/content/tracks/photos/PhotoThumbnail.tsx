import { Image, StyleSheet } from 'react-native';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { useGorlinTheme } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { useFileAddress } from '@/platform/files/useFileAddress';

const pathOf = (photo: SelectedPhoto) => ('path' in photo ? photo.path : undefined);
export const keyOfPhoto = (photo: SelectedPhoto) => pathOf(photo) ?? photo.id ?? photo.links?.url;

/** Of a photo on the phone, or in the cloud once it is there. */
export const usePhotoAddress = (photo: SelectedPhoto) => {
  const path = pathOf(photo);
  const file = useFileAddress(path);
  return path ? file : photo.links?.url;
};

interface Props {
  photo: SelectedPhoto;
  side?: number;
  /** It is for the eyes of others, whatever spares the user's at night. */
  isForOthers?: boolean;
}

export const PhotoThumbnail = ({ photo, side = 70, isForOthers = false }: Props) => {
  const dimmed = usePictureStyle();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const uri = usePhotoAddress(photo);
  return (
    <Image
      source={uri ? { uri } : undefined}
      // By itself Android holds a photo from the cloud in its full size.
      resizeMethod="resize"
      accessibilityIgnoresInvertColors
      style={[styles.photo, { width: side, height: side, backgroundColor: surface }, !isForOthers && dimmed]}
    />
  );
};

const styles = StyleSheet.create({ photo: { borderRadius: 4 } });
