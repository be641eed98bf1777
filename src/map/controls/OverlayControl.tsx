import { useRef } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { hideVisibleHint, updateOverlaySeenCount } from '@/chart/hints/hintsState';
import { getMapOverlayRootMode, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { getOverlayHintSeenCount } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonColor, GorlinIconButton, GorlinIcons } from '@/design';
import {
  getIsNoDataWarningEnabled,
  getIsWindOverlayEnabled,
  setIsWindOverlayEnabled,
  toggleNoDataWarning,
} from '@/features/weather/overlay/weatherOverlayState';
import { t } from '@/i18n/texts';
import { OrvaneWindOverlay } from './mapTestIds';

/** Up to this count the hint about the weather still waits for the first press. */
export const WEATHER_OVERLAY_TIP_MAX_SHOW_COUNT = 3;

interface Props {
  /** Entered by a press, and left by the next one. Without it the weather comes over the present mode. */
  mode?: RootMode;
  /** Where a press leads that finds the weather shown already. */
  prevMode?: RootMode;
  containerStyles?: StyleProp<ViewStyle>;
}

/** Shows the weather on the chart, and takes it away. */
export const OverlayControl = ({ mode, prevMode = ROOT_MODE.ACTIVITY, containerStyles }: Props) => {
  const dispatch = useAppDispatch();
  const isEnabled = useSelector(getIsWindOverlayEnabled);
  const rootMode = useSelector(getMapOverlayRootMode);
  const seenCount = useSelector(getOverlayHintSeenCount) ?? 0;
  const isWarningShown = useSelector(getIsNoDataWarningEnabled);
  const cameFrom = useRef(prevMode);
  const isActive = isEnabled || rootMode === mode;

  const onPress = () => {
    if (!mode) {
      dispatch(setIsWindOverlayEnabled(!isEnabled));
    } else if (isActive) {
      dispatch(setMapOverlayRootMode(cameFrom.current));
    } else {
      cameFrom.current = rootMode;
      dispatch(setMapOverlayRootMode(mode));
    }
    if (seenCount <= WEATHER_OVERLAY_TIP_MAX_SHOW_COUNT) {
      dispatch(hideVisibleHint());
      dispatch(updateOverlaySeenCount(WEATHER_OVERLAY_TIP_MAX_SHOW_COUNT + 1));
    }
    if (isWarningShown) {
      dispatch(toggleNoDataWarning(false));
    }
  };

  return (
    <GorlinIconButton
      iconName={GorlinIcons.Wind}
      color={isActive ? ButtonColor.BrandPrinciple : ButtonColor.UI1}
      containerStyle={[{ marginTop: 12 }, containerStyles]}
      accessibilityLabel={t('weather_word')}
      testID={OrvaneWindOverlay.WIND_OVERLAY_BUTTON}
      onPress={onPress}
    />
  );
};
