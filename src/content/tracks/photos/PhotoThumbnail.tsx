import { Image, StyleSheet } from 'react-native';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { useGorlinTheme } from '@/design';
import { useFileAddress } from '@/platform/files/useFileAddress';

export const pathOf = (photo: SelectedPhoto) => ('path' in photo ? photo.path : undefined);
export const keyOfPhoto = (photo: SelectedPhoto) => pathOf(photo) ?? photo.id ?? photo.links?.url;

/** A photo from the phone, or from the cloud once it is there. */
export const PhotoThumbnail = ({ photo, side = 70 }: { photo: SelectedPhoto; side?: number }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const path = pathOf(photo);
  const file = useFileAddress(path);
  const uri = path ? file : photo.links?.url;
  return (
    <Image
      source={uri ? { uri } : undefined}
      accessibilityIgnoresInvertColors
      style={[styles.photo, { width: side, height: side, backgroundColor: surface }]}
    />
  );
};

const styles = StyleSheet.create({ photo: { borderRadius: 4 } });
