/*
 * Offers the pieces from which a screen for choosing a point is put together: the cross-hair, the
 * position under it, its text and the bar. They don't call one another; the screen that uses them
 * hands the position on. The cross-hair is placed by the insets of the main map, while the
 * position comes from the store at first and then from the events of the moving chart. Both must
 * mean the same spot, so a change to how the free part is measured concerns the two of them.
 */
import cursorReticle from '@assets/mapImages/CursorReticle.png';
import { type ReactNode, useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getCoordinatesUnitSetting } from '@/core/settings/selectors';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  TitleText,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { i18n, t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { localizeCoordinatesUnit } from '@/measures/readable';
import { getMainMapLeft, useMainMapInset } from '../camera/freeChart';
import { getRawMapCameraCenter } from '../camera/mapSelectors';
import { mapEvents } from '../mapEvents';

// A point is chosen by moving the chart under a cross-hair, with a bar below that takes it.

/** Of the picture, in points. */
const RETICLE = 58;

/**
 * The picture with a line on each side measures 32 + 58 + 32 = 122 points, both across and down.
 * `area` lets touches through, or the chart couldn't be dragged from beneath the cross-hair.
 */
const stylesOf = perTheme(({ gorlinChips }: GorlinTheme) => {
  const line = { backgroundColor: gorlinChips.UI1Default.on, opacity: 0.6 };
  return StyleSheet.create({
    area: { position: 'absolute', alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
    row: { flexDirection: 'row', alignItems: 'center' },
    reticle: { width: RETICLE, height: RETICLE },
    horizontal: { ...line, width: 32, height: 2 },
    vertical: { ...line, width: 2, height: 32 },
  });
});

/** Marks the middle of the free part of the main map, which the user moves under it. */
export const CenterMapMarker = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  const [top, right, bottom, covered] = useMainMapInset();
  // The inset counts from the map's own left edge, but the style from that of the parent, so the
  // map's offset is added. With the map starting at 400 and 15 of it covered, the area begins at
  // 415.
  const left = useSelector(getMainMapLeft) + covered;
  return (
    <View style={[styles.area, { top, right, bottom, left }]}>
      <View style={styles.vertical} />
      <View style={styles.row}>
        <View style={styles.horizontal} />
        <Image source={cursorReticle} style={styles.reticle} testID="OrvanePlacesEdit/COORDINATES_BUTTON" />
        <View style={styles.horizontal} />
      </View>
      <View style={styles.vertical} />
    </View>
  );
};

/** What lies under the cross-hair, also while the chart moves. */
export const useMovingCenter = (): Position => {
  // Only the first value counts, as the start of the state. From then on the events alone move the
  // center.
  const atRest = useSelector(getRawMapCameraCenter);
  const [center, setCenter] = useState(atRest);
  // Subscribes once per mount, which is enough because `setCenter` stays the same function. The
  // listener has to be removed, or it would outlive the component.
  useEffect(() => {
    const listener = mapEvents.addListener('onRegionIsChanging', ({ geometry }) =>
      setCenter(geometry.coordinates),
    );
    return () => {
      listener.remove();
    };
  }, []);
  return center;
};

/** Latitude over longitude, in the user's format. */
export const PointPosition = ({ position }: { position: Position }) => {
  const format = useSelector(getCoordinatesUnitSetting);
  const [latitude, longitude] = localizeCoordinatesUnit(position, format, i18n, false);
  return (
    <View style={barStyles.position}>
      <GorlinText variant={TextVariant.BodyMedium}>{latitude}</GorlinText>
      <GorlinText variant={TextVariant.BodyMedium}>{longitude}</GorlinText>
    </View>
  );
};

interface BarProps {
  /** One of `modes/layout.ts`, by which the camera keeps clear of the bar. */
  height: number;
  /**
   * Left out, the header is as high as its content.
   */
  titleHeight?: number;
  title: string;
  subtitle?: string;
  /**
   * Without its callback a button isn't drawn at all, and the titles take up the room.
   */
  onBack?: () => void;
  onClose?: () => void;
  /** Ends with the button that takes the point. */
  children: ReactNode;
}

/**
 * The height is fixed, and what the header and the children leave of it is spread evenly around
 * them. A bar of 200 with a header of 60 and one child of 50 has 90 left, which makes three gaps
 * of 30.
 */
export const ChoosePointBar = ({
  height,
  titleHeight,
  title,
  subtitle,
  onBack,
  onClose,
  children,
}: BarProps) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <View style={[barStyles.bar, { height, backgroundColor: surface }]}>
      <View style={[barStyles.header, { height: titleHeight }]}>
        {onBack ? (
          <GorlinIconButton
            iconName={GorlinIcons.ChevronLeft}
            mode={ButtonMode.Text}
            color={ButtonColor.Neutral}
            accessibilityLabel={t('back')}
            onPress={onBack}
          />
        ) : null}
        <View style={barStyles.titles}>
          <TitleText variant={TextVariant.Header1} numberOfLines={2}>
            {title}
          </TitleText>
          {subtitle ? (
            <GorlinText variant={TextVariant.Label1Regular} numberOfLines={2}>
              {subtitle}
            </GorlinText>
          ) : null}
        </View>
        {onClose ? (
          <GorlinIconButton
            iconName={GorlinIcons.Cross}
            mode={ButtonMode.Text}
            color={ButtonColor.UI1}
            accessibilityLabel={t('close')}
            onPress={onClose}
          />
        ) : null}
      </View>
      {children}
    </View>
  );
};

/**
 * Stands below the components that use it, which works because they read it when they render,
 * after the module has run to its end.
 */
const barStyles = StyleSheet.create({
  bar: { justifyContent: 'space-evenly', paddingHorizontal: 16 },
  header: { flexDirection: 'row', alignItems: 'center' },
  titles: { flex: 1 },
  position: { alignItems: 'flex-end' },
});
