import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { getAddButtonAnimationState, setAddButtonAnimationState } from '@/chart/modes/bottomSheetState';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import {
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { GorlinRipple } from '@/design/touch/GorlinRipple';
import { type TextKey, t } from '@/i18n/texts';
import { createWaypointFromCurrentCameraPosition } from '../../places/editor/locationModes';
import { navigateToAutoRoute } from '../../routes/autoRoute/autoRouteActions';
import { getIsRecordingEnabled } from '../../tracks/recording/recordingSelectors';
import { startRecordingTrack, stopRecordingTrack } from '../../tracks/recording/recordTrack';

const HEIGHT = 56;
const ICON = 22;
/** Between the icon and the label, and before and behind them. */
const GAP = 14;
const PADDING = 24;
const TRANSITION = { duration: 500, easing: Easing.ease };

/** Adds to the list that is open. */
const add = (): AppThunk<unknown> => (dispatch, getState) => {
  const state = getState();
  switch (getMapOverlayRootMode(state)) {
    case ROOT_MODE.PLACES_DATA_MANAGEMENT:
      return dispatch(createWaypointFromCurrentCameraPosition());
    case ROOT_MODE.ROUTES_DATA_MANAGEMENT:
      return dispatch(navigateToAutoRoute());
    case ROOT_MODE.TRACKS_DATA_MANAGEMENT:
      return dispatch(getIsRecordingEnabled(state) ? stopRecordingTrack() : startRecordingTrack());
    default:
      return undefined;
  }
};

/** Shrinks to its icon while the user goes down the list. */
export const DataManagementAddButton = ({ text }: { text: TextKey }) => {
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const { BrandPrincipleDefault, BrandPrinciplePressed } = useGorlinTheme().theme.gorlinChips;
  const isRecorder = useSelector(getMapOverlayRootMode) === ROOT_MODE.TRACKS_DATA_MANAGEMENT;
  const isRecording = useSelector(getIsRecordingEnabled) && isRecorder;
  const isExtended = useSelector(getAddButtonAnimationState) === 'show';
  const extension = useSharedValue(isExtended ? 1 : 0);
  const labelWidth = useSharedValue(0);

  useEffect(() => {
    extension.value = withTiming(isExtended ? 1 : 0, TRANSITION);
  }, [isExtended, extension]);
  // The next list begins with the whole button.
  useEffect(
    () => () => {
      dispatch(setAddButtonAnimationState('show'));
    },
    [dispatch],
  );

  const frame = useAnimatedStyle(
    () => ({
      width: interpolate(extension.value, [0, 1], [HEIGHT, 2 * PADDING + ICON + GAP + labelWidth.value]),
    }),
    [extension, labelWidth],
  );
  const place = useAnimatedStyle(
    () => ({ left: interpolate(extension.value, [0, 1], [(HEIGHT - ICON) / 2, PADDING]) }),
    [extension],
  );
  const fading = useAnimatedStyle(() => ({ opacity: extension.value }), [extension]);

  const label = t(isRecording ? 'stop_track' : text);
  const { surface, on } = BrandPrincipleDefault;
  const idleIcon = isRecorder ? GorlinIcons.Circle : GorlinIcons.Add;
  return (
    <Animated.View style={[styles.frame, { marginBottom: bottom || 16 }, frame]}>
      <GorlinRipple
        accessibilityLabel={label}
        onPress={() => dispatch(add())}
        rippleColor={BrandPrinciplePressed.surface}
        borderRadius={HEIGHT}
        containerStyle={[styles.ground, { backgroundColor: surface }, getShadowStyleObj('E2')]}
        style={styles.button}
      >
        <Animated.View style={[styles.content, place]}>
          <View style={isRecorder && !isRecording && [styles.ring, { borderColor: on }]}>
            <GorlinIcon
              name={isRecording ? GorlinIcons.Stop : idleIcon}
              size={isRecorder && !isRecording ? ICON - 8 : ICON}
              color={on}
            />
          </View>
          <Animated.View
            style={fading}
            onLayout={({ nativeEvent }) => {
              labelWidth.value = nativeEvent.layout.width;
            }}
          >
            <GorlinText variant={TextVariant.Button} color={on} numberOfLines={1} suppressHighlighting>
              {label.toUpperCase()}
            </GorlinText>
          </Animated.View>
        </Animated.View>
      </GorlinRipple>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  frame: { alignSelf: 'flex-end', height: HEIGHT, maxWidth: '100%', marginRight: 16 },
  ground: { height: HEIGHT, overflow: 'hidden' },
  button: { height: HEIGHT },
  // As wide as the label wants: the button cuts off what it has no room for.
  content: {
    position: 'absolute',
    top: 0,
    height: HEIGHT,
    width: 1000,
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
  },
  ring: {
    width: ICON,
    height: ICON,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: ICON / 2,
  },
});
