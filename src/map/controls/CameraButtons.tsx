import { useEffect, useRef } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { ShownCamera } from '@/chart/camera/camera';
import { onZoom } from '@/chart/camera/cameraActions';
import { UserTrackingMode } from '@/chart/camera/mapState';
import { mapEvents } from '@/chart/mapEvents';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonIconShape,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  type GorlinTheme,
  getShadowStyleObj,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { t } from '@/i18n/texts';
import { OrvaneMapCompass, OrvaneMapTrackFab } from './mapTestIds';

interface ButtonProps {
  geolocateMode: UserTrackingMode;
  onPress: () => void;
}

const FADING = { duration: 400, easing: Easing.inOut(Easing.ease) };

/** Brings the boat back into the middle. While the map follows the boat it fades away, but stays where it was. */
export const OrvaneMapControlsLocateButton = ({ geolocateMode, onPress }: ButtonProps) => {
  const isFollowing = geolocateMode !== UserTrackingMode.None;
  const opacity = useSharedValue(isFollowing ? 0 : 1);
  useEffect(() => {
    opacity.value = withTiming(isFollowing ? 0 : 1, FADING);
  }, [isFollowing, opacity]);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.value }), [opacity]);
  return (
    <Animated.View style={fading}>
      <GorlinIconButton
        iconName={GorlinIcons.Locate}
        shadowElevation="E3"
        accessibilityLabel={t('my_location')}
        testID={OrvaneMapTrackFab.MAP_TRACK_BUTTON}
        onPress={onPress}
      />
    </Animated.View>
  );
};

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    pair: { ...getShadowStyleObj('E3'), borderRadius: 8, backgroundColor: UI1Default.surface },
  }),
);

/** Both buttons lie on one ground, which has the corners. */
const onGround = { color: ButtonColor.UI1, mode: ButtonMode.Text, shape: ButtonIconShape.Square };

export const Zoom = ({ style }: { style?: StyleProp<ViewStyle> }) => {
  const dispatch = useAppDispatch();
  const styles = stylesOf(useGorlinTheme().theme);
  return (
    <View style={[styles.pair, style]}>
      <GorlinIconButton
        iconName={GorlinIcons.Add}
        {...onGround}
        accessibilityLabel={t('zoom_in')}
        onPress={() => dispatch(onZoom(1))}
      />
      <GorlinIconButton
        iconName={GorlinIcons.Minus}
        {...onGround}
        accessibilityLabel={t('zoom_out')}
        onPress={() => dispatch(onZoom(-1))}
      />
    </View>
  );
};

interface Props {
  camera: ShownCamera;
  geolocateMode: UserTrackingMode;
  isRegionChanging: boolean;
  onPress: () => void;
}

/** Milliseconds between two reports of the moving map. */
const TURN = 100;
/** Degrees: such a step crosses north, and the needle would go the long way round. */
const ACROSS_NORTH = 300;

const iconFor = (mode: UserTrackingMode, bearing: number) => {
  if (mode === UserTrackingMode.FollowWithHeading) {
    return GorlinIcons.RotationMarkerHeading;
  }
  return bearing === 0 ? GorlinIcons.RotationMarkerNorth : GorlinIcons.RotationMarkerUser;
};

/** Turns with the map, outside the store and without a redraw. */
export const Compass = ({ camera, geolocateMode, isRegionChanging, onPress }: Props) => {
  const bearing = camera.bearing ?? 0;
  const rotation = useSharedValue(-bearing);
  const last = useRef(bearing);
  useEffect(() => {
    const subscription = mapEvents.addListener('onRegionIsChanging', ({ properties }) => {
      const heading = Math.round(properties.heading);
      const duration = Math.abs(heading - last.current) >= ACROSS_NORTH ? 0 : TURN;
      last.current = heading;
      // Where the map's top points east, north lies at its left.
      rotation.value = withTiming(-heading, { duration, easing: Easing.linear });
    });
    return () => {
      subscription.remove();
    };
  }, [rotation]);
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${rotation.value}deg` }] }), [rotation]);

  return (
    <Animated.View style={[{ marginTop: 14, zIndex: 1 }, turned]}>
      <GorlinIconButton
        iconName={iconFor(geolocateMode, bearing)}
        color={ButtonColor.UI1}
        accessibilityLabel={t('turn_map_north')}
        testID={OrvaneMapCompass.COMPASS_BUTTON}
        disabled={isRegionChanging}
        onPress={onPress}
      />
    </Animated.View>
  );
};
