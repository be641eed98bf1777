import { useEffect } from 'react';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { UserTrackingMode } from '@/chart/camera/mapState';
import { GorlinIconButton, GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { OrvaneMapTrackFab } from './mapTestIds';

interface Props {
  geolocateMode: UserTrackingMode;
  onPress: () => void;
}

const FADING = { duration: 400, easing: Easing.inOut(Easing.ease) };

/** Brings the boat back into the middle. While the map follows the boat it fades away, but stays where it was. */
export const OrvaneMapControlsLocateButton = ({ geolocateMode, onPress }: Props) => {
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
