import { Image, type ImageProps, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinRipple,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  type WithGorlinStylesType,
  withThemedStyles,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { getShadowStyleObj } from '@/design/elevation/shadows';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { type CardSize, cardMeasures } from './cardMeasures';
import { extractYoutubeVideoPreview } from './videoPreview';

/** A device, a choice, a video or a document, with a picture of it. */
export interface PreviewItem {
  type: 'image' | 'video' | 'pdf';
  title: string;
  /** On large cards only. */
  description?: string;
  thumbnail?: ImageSourcePropType;
  imageResizeMode?: ImageProps['resizeMode'];
  /** Where a video or a document is. It opens when nothing else is said. */
  url?: string;
  titleIcon?: GorlinIconsType;
  titleIconColor?: string;
  onPress?: () => void;
}

interface Props {
  item: PreviewItem;
  size: CardSize;
  width: number;
}

const RADIUS = 8;

const createStyles = (theme: GorlinTheme) => {
  const { UI1Default, Base, BrandPrincipleTranslucentDefault } = theme.gorlinChips;
  return StyleSheet.create({
    card: { backgroundColor: UI1Default.surface, ...getShadowStyleObj('E1'), ...raisedEdge(theme) },
    preview: {
      alignItems: 'center',
      justifyContent: 'center',
      overflow: 'hidden',
      borderTopLeftRadius: RADIUS,
      borderTopRightRadius: RADIUS,
      // Bright, it would shine at night.
      backgroundColor: theme.dark ? theme.gorlinChips.UI2Default.surface : '#E1E5EBCC',
    },
    document: { backgroundColor: Base.surface },
    brand: { backgroundColor: BrandPrincipleTranslucentDefault.surface },
    disc: {
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI1Default.surface,
    },
  });
};
type Styles = ReturnType<typeof createStyles>;

const Preview = ({
  item: { type, thumbnail, imageResizeMode = 'stretch', url },
  size,
  styles,
}: Omit<Props, 'width'> & { styles: Styles }) => {
  const { previewHeight: height, disc, playIcon } = cardMeasures[size];
  const pictureStyle = usePictureStyle();
  if (type === 'pdf') {
    return (
      <View style={[styles.preview, styles.document, { height }]}>
        <View style={[StyleSheet.absoluteFill, styles.brand]} />
        <GorlinIcon name={GorlinIcons.Document} />
        <GorlinText variant={TextVariant.Label1Bold}>PDF</GorlinText>
      </View>
    );
  }
  const uri = type === 'video' ? extractYoutubeVideoPreview(url) : undefined;
  return (
    <View style={[styles.preview, { height }]}>
      {type === 'image' && thumbnail ? (
        <Image source={thumbnail} resizeMode={imageResizeMode} style={[layout.picture, pictureStyle]} />
      ) : null}
      {uri ? <Image source={{ uri }} resizeMode="cover" style={[layout.picture, pictureStyle]} /> : null}
      {type === 'video' ? (
        <View style={[styles.disc, { width: disc, height: disc, borderRadius: disc / 2 }]}>
          <GorlinIcon name={GorlinIcons.Play} size={playIcon} />
        </View>
      ) : null}
    </View>
  );
};

// A second press would open the next screen twice, or what has come under the finger there.
const Surface = withPreventMultiClick(GorlinRipple);

export const PreviewCard = withThemedStyles(createStyles)(function PreviewCard({
  theme,
  styles,
  item,
  size,
  width,
}: Props & WithGorlinStylesType<Styles>) {
  const { title, description, url, titleIcon, titleIconColor, onPress } = item;
  const { titleHeight, titleVariant, titleLines } = cardMeasures[size];
  const isLarge = size === 'large';
  const open = onPress ?? (url ? () => navigationUtils.navigate('WebViewScreen', { url, title }) : undefined);
  return (
    <Surface
      containerStyle={[styles.card, { width }]}
      borderRadius={RADIUS}
      rippleColor={theme.gorlinChips.UI1Default.strokeOn}
      disabled={!open}
      onPress={open}
    >
      <Preview item={item} size={size} styles={styles} />
      <View style={[layout.row, { minHeight: titleHeight }]}>
        {titleIcon ? (
          <View style={layout.icon}>
            <GorlinIcon name={titleIcon} size={32} color={titleIconColor} />
          </View>
        ) : (
          <View style={layout.indent} />
        )}
        <View style={layout.texts}>
          <GorlinText variant={titleVariant} numberOfLines={titleLines}>
            {title}
          </GorlinText>
          {isLarge && description ? (
            <GorlinText
              variant={TextVariant.Label1Regular}
              color={theme.gorlinChips.UI1Default.subOn}
              numberOfLines={2}
            >
              {description}
            </GorlinText>
          ) : null}
        </View>
        {isLarge ? <GorlinIcon name={GorlinIcons.ChevronRight} containerStyle={layout.chevron} /> : null}
      </View>
    </Surface>
  );
});

const layout = StyleSheet.create({
  picture: { position: 'absolute', width: '100%', height: '100%' },
  row: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: 64, height: 64, alignItems: 'center', justifyContent: 'center' },
  indent: { width: 16 },
  texts: { flex: 1, paddingVertical: 8 },
  chevron: { marginHorizontal: 12 },
});
