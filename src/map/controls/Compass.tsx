import { useEffect, useRef } from 'react';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { ShownCamera } from '@/chart/camera/camera';
import { UserTrackingMode } from '@/chart/camera/mapState';
import { mapEvents } from '@/chart/mapEvents';
import { ButtonColor, GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { OrvaneMapCompass } from '@/ui/testIds/mapOverlays';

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
