/*
 * Shows photos as square tiles and turns presses into callbacks to its parent. It keeps no state
 * of its own: selection mode and the chosen ids come in as props, and a press reports only an id
 * or an index, so a tick appears once the parent hands back a new `selectedItems`. A press leads
 * through `choose`, while a long press reports the id whatever the mode.
 */
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { GorlinIcon, GorlinIcons, useGorlinTheme } from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { keyOfPhoto, PhotoThumbnail } from '../../tracks/photos/PhotoThumbnail';
import { TracksImages as ids } from '../../tracks/trackTestIds';

const COLUMNS = 4;

interface Props {
  /** The newest first. */
  images: readonly SelectedPhoto[];
  selectionMode: boolean;
  /** The ids of photos. */
  selectedItems?: readonly string[];
  onSelectItem: (id: string) => void;
  goToImageView: (index: number) => void;
  onLongPress: (id: string) => void;
}

/** All photos in rows of four. */
export const OrvaneGalleryOverview = ({
  images,
  selectionMode,
  selectedItems = [],
  onSelectItem,
  goToImageView,
  onLongPress,
}: Props) => {
  const { BrandPrincipleDefault } = useGorlinTheme().theme.gorlinChips;
  // A quarter of the window's width: a window 400 wide gets tiles of 100 by 100. The hook reads it
  // anew when the device is turned.
  const side = useWindowDimensions().width / COLUMNS;
  // Opening goes by position, so it also works for a photo without an id. Choosing goes by id, so
  // in selection mode a press on such a photo does nothing.
  const choose = (id: string | undefined, index: number) => {
    if (!selectionMode) {
      goToImageView(index);
    } else if (id) {
      onSelectItem(id);
    }
  };
  return (
    <FlatList
      data={images}
      numColumns={COLUMNS}
      keyExtractor={(photo, index) => keyOfPhoto(photo) ?? String(index)}
      extraData={[selectionMode, selectedItems]}
      renderItem={({ item: photo, index }) => {
        const { id } = photo;
        const isSelected = id !== undefined && selectedItems.includes(id);
        return (
          <TouchSurface
            accessibilityLabel={`${t('images')} ${index + 1}`}
            selected={selectionMode ? isSelected : undefined}
            testID={ids.GALLERY_IMAGE}
            style={{ width: side, height: side }}
            onPress={() => choose(id, index)}
            // One that is still on its way to the cloud can't be deleted there.
            onLongPress={() => id && onLongPress(id)}
          >
            <PhotoThumbnail photo={photo} side={side} />
            {selectionMode && isSelected ? (
              <View style={[styles.badge, { backgroundColor: BrandPrincipleDefault.surface }]}>
                <GorlinIcon name={GorlinIcons.Tick} size={18} color={BrandPrincipleDefault.on} />
              </View>
            ) : null}
          </TouchSurface>
        );
      }}
    />
  );
};

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 6,
    right: 6,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
