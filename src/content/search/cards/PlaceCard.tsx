import type { ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSheetWidth } from '@/chart/modes/useSheetWidth';
import {
  GorlinRipple,
  GorlinText,
  type GorlinTheme,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { perTheme } from '@/design/theme/perTheme';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { PLACE_CATEGORIES_ICONS } from '../../places/icons/categoryPictures';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import { OrvaneCategorySearchBottomSheetList } from '../searchTestIds';
import { MapPlaceholder } from './MapPlaceholder';
import { RatingWithoutScore } from './RatingWithoutScore';

export const PLACE_CARD_WIDTH = 155;
export const PLACE_CARD_HEIGHT = 190;
export const IMAGE_WIDTH = 135;
export const IMAGE_HEIGHT = 100;
const BIG_CARD_HEIGHT = 210;
const BIG_IMAGE_HEIGHT = 140;
/** On both sides of a card that is as wide as the sheet, together. */
const SHEET_MARGINS = 28;
export const CARD_MARGIN = SHEET_MARGINS / 2;
const PADDING = 10;
const RADIUS = 8;
/** Signs what comes from its cruising guide. */
const PARTNER = 'Navily';

const stylesOf = perTheme((theme: GorlinTheme) =>
  StyleSheet.create({
    raised: {
      ...getShadowStyleObj('E1'),
      ...raisedEdge(theme),
      // Inside: the list ends where the card does.
      outlineOffset: -1,
      backgroundColor: theme.gorlinChips.UI1Default.surface,
    },
    picture: { overflow: 'hidden', borderRadius: 8 },
    veil: {
      ...StyleSheet.absoluteFill,
      opacity: 0.35,
      backgroundColor: theme.gorlinChips.UI1Default.surface,
    },
    category: { position: 'absolute', left: 6, bottom: 6, width: 23, height: 23 },
    partner: {
      position: 'absolute',
      right: 6,
      bottom: 6,
      width: 54,
      height: 14,
      fontSize: 12,
      lineHeight: 14,
      textAlign: 'right',
      color: theme.gorlinChips.UI1Default.on,
    },
  }),
);

interface WrapperProps {
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const PlaceCardWrapper = ({ onPress, containerStyle, children }: WrapperProps) => {
  const { theme } = useGorlinTheme();
  return onPress ? (
    <GorlinRipple
      borderRadius={RADIUS}
      rippleColor={theme.gorlinChips.UITranslucentDefault.surface}
      containerStyle={containerStyle}
      style={styles.content}
      onPress={onPress}
    >
      {children}
    </GorlinRipple>
  ) : (
    <View style={[containerStyle, styles.content, { borderRadius: RADIUS }]}>{children}</View>
  );
};

interface Props {
  place: PublicPlaceFeature;
  /** As wide as the sheet. */
  bigSize?: boolean;
  onPress?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  /** Of the chart. */
  styleURL?: string;
}

/** A public place in a list: where it lies, its name, and what boaters think of it. */
export const PlaceCard = ({ place, bigSize = false, onPress, containerStyle, styleURL }: Props) => {
  const themed = stylesOf(useGorlinTheme().theme);
  const { name, category = '', computedAvgRating, navily_id } = place.properties;
  const sheetWidth = useSheetWidth();
  const width = bigSize ? sheetWidth - SHEET_MARGINS : PLACE_CARD_WIDTH;
  const size = bigSize ? { width, height: BIG_CARD_HEIGHT } : { width, height: PLACE_CARD_HEIGHT };
  const pictureSize = { height: bigSize ? BIG_IMAGE_HEIGHT : IMAGE_HEIGHT, width: width - 2 * PADDING };
  return (
    <PlaceCardWrapper onPress={onPress} containerStyle={[size, bigSize && themed.raised, containerStyle]}>
      <View style={[themed.picture, pictureSize]} testID={OrvaneCategorySearchBottomSheetList.NEARBY_PLACE}>
        <MapPlaceholder coordinates={place.geometry?.coordinates} styleURL={styleURL} />
        {navily_id ? <View style={themed.veil} /> : null}
        <Image
          source={PLACE_CATEGORIES_ICONS[category]}
          resizeMode="contain"
          style={[themed.category, usePictureStyle()]}
        />
        {navily_id ? (
          <GorlinText variant={TextVariant.Label1Bold} style={themed.partner}>
            {PARTNER}
          </GorlinText>
        ) : null}
      </View>
      <GorlinText variant={TextVariant.Label1Regular} numberOfLines={2}>
        {name}
      </GorlinText>
      {typeof computedAvgRating === 'number' ? <RatingWithoutScore score={computedAvgRating} /> : null}
    </PlaceCardWrapper>
  );
};

const styles = StyleSheet.create({ content: { flex: 1, gap: 4, padding: PADDING } });
