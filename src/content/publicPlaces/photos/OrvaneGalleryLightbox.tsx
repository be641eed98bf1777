import { useEffect, useRef, useState } from 'react';
import { FlatList, Image, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SelectedPhoto } from '@/chart/selection/selectedItem';
import { GorlinText, TextVariant } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { t } from '@/i18n/texts';
import { PaperIconButton } from '@/ui/paper';
import { keyOfPhoto, usePhotoAddress } from '../../tracks/photos/PhotoThumbnail';

interface Size {
  width: number;
  height: number;
}

const WholePhoto = ({ photo, size }: { photo: SelectedPhoto; size: Size }) => {
  const uri = usePhotoAddress(photo);
  const dimmed = usePictureStyle();
  return (
    <Image
      source={uri ? { uri } : undefined}
      resizeMode="contain"
      // By itself Android turns a photo from the cloud in its full size, and then draws no large one.
      resizeMethod="resize"
      accessibilityIgnoresInvertColors
      style={[size, dimmed]}
    />
  );
};

interface FooterProps {
  photo: SelectedPhoto;
  onReportPress: (id: string) => void;
}

/** Whose photo it is, where that is told. What nobody should see can be reported. */
const Footer = ({ photo: { _id, user_first_name, user_last_name = '' }, onReportPress }: FooterProps) => {
  const { bottom } = useSafeAreaInsets();
  return user_first_name ? (
    <View style={[styles.footer, { paddingBottom: bottom + 8 }]}>
      <View style={styles.credit}>
        <GorlinText variant={TextVariant.BodyMedium} color="white">
          {t('photo_captured_by', { user: `${user_first_name} ${user_last_name}` })}
        </GorlinText>
        <GorlinText variant={TextVariant.Label1Regular} color="white">
          {t('photo_may_be_copyrighted')}
        </GorlinText>
      </View>
      {_id ? (
        <PaperIconButton
          iconName="flag"
          color="white"
          accessibilityLabel={t('report')}
          onPress={() => onReportPress(_id)}
        />
      ) : null}
    </View>
  ) : null;
};

interface Props {
  /** The newest first. */
  images: readonly SelectedPhoto[];
  /** The photo to show. It may move among the others while they change. */
  index: number;
  onImageIndexChange: (index: number) => void;
  onReportPress: (id: string) => void;
}

/** One photo at a time, as large as the screen, with the others beside it. */
export const OrvaneGalleryLightbox = ({ images, index, onImageIndexChange, onReportPress }: Props) => {
  const { width } = useWindowDimensions();
  const [height, setHeight] = useState(0);
  const pager = useRef<FlatList<SelectedPhoto>>(null);
  /** Where the hand has left the pager. */
  const at = useRef(index);
  const shown = images[index];

  // biome-ignore lint/correctness/useExhaustiveDependencies: a device that is turned keeps its photo
  useEffect(() => {
    pager.current?.scrollToOffset({ offset: index * width, animated: false });
  }, [width]);
  useEffect(() => {
    if (at.current !== index) {
      at.current = index;
      pager.current?.scrollToOffset({ offset: index * width, animated: false });
    }
  }, [index, width]);

  return (
    <View style={styles.screen} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <FlatList
        ref={pager}
        horizontal
        pagingEnabled
        data={images}
        extraData={height}
        initialScrollIndex={index}
        // A whole photo takes tens of megabytes: only the neighbors are there before they are seen.
        initialNumToRender={1}
        windowSize={3}
        keyExtractor={(photo, position) => keyOfPhoto(photo) ?? String(position)}
        getItemLayout={(_, position) => ({ length: width, offset: position * width, index: position })}
        renderItem={({ item }) => <WholePhoto photo={item} size={{ width, height }} />}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => {
          const page = Math.round(nativeEvent.contentOffset.x / width);
          if (page !== at.current && page >= 0 && page < images.length) {
            at.current = page;
            onImageIndexChange(page);
          }
        }}
      />
      {shown ? <Footer photo={shown} onReportPress={onReportPress} /> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: 'black' },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: 8,
    paddingHorizontal: 16,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  credit: { flex: 1 },
});
