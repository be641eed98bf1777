import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector, useStore } from 'react-redux';
import { reachable } from '@/chart/modes/overlayStyles';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import {
  getIsTidesAndCurrentsEnabled,
  getTideWeatherAndroidLowestVersion,
} from '@/core/remoteFlags/remoteFlags';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinHeader,
  GorlinIconButton,
  GorlinIcons,
  getShadowStyleObj,
  useGorlinTheme,
} from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import type { TextFace } from '@/design/text/textFaces';
import { mutedColor } from '@/design/theme/mutedColor';
import { type TextKey, t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import { ONE_MINUTE_IN_MILLISECONDS } from '@/measures/time';
import { platform } from '@/platform';
import { PaperIcon } from '@/ui/paper';
import type { CommunityIconName } from '@/ui/paper/icons/PaperIcon';
import { getWeatherMet, getWeatherWorldOnline } from '../forecast/fetchWeather';
import { leaveOutPastDays } from '../forecast/marineForecast';
import { useClockStep } from '../forecast/useClockStep';
import { useWeatherPlace } from '../forecast/useForecastPlace';
import { setSearchWeatherLocation } from '../forecast/weatherState';
import { getComposedMetData, getWeatherWorldOnlineData } from '../forecast/weatherViews';
import { TideStationScreen } from '../tides/TideStationScreen';
import {
  fetchNearestTideStationRequest,
  getSelectedStationInfo,
  getTidesAndCurrentsLoading,
} from '../tides/tidesState';
import {
  OrvaneWeatherTideScreen,
  WeatherOverviewScreen as overviewIds,
  WeatherScreen as screenIds,
  WeatherWavesScreen as wavesIds,
} from '../weatherTestIds';
import { WeatherTideScreen } from './MarineTidesTab';
import { WeatherOverviewScreen } from './OverviewTab';
import { WeatherWavesScreen } from './WavesTab';

const Tabs = createBottomTabNavigator();
const TAB_FACE: TextFace = 'NotoSansDisplay-Medium';
const BAR_HEIGHT = 58;

const tabOptions = (label: TextKey, icon: CommunityIconName, testID?: string) => ({
  tabBarLabel: t(label),
  tabBarIcon: ({ color }: { color: string }) => <PaperIcon name={icon} color={color} testID={testID} />,
});

const isAndroid = () => platform().device.os === 'android';

/** Older phones are too slow for the tides. */
const hasTides = (lowestVersion?: string) =>
  !isAndroid() || !lowestVersion || platform().device.systemVersion() >= Number(lowestVersion);

const StationTab = () => <TideStationScreen isTideFromTab />;

/** A browser draws the other tabs below the one that is seen, and its keyboard would go on to them. */
const TabLayout = ({ children }: { children: ReactNode }) => {
  const isInFront = useIsFocused();
  const style = useAnimatedStyle(() => ({ flex: 1, ...reachable(isInFront) }), [isInFront]);
  return <Animated.View style={style}>{children}</Animated.View>;
};
const tabLayout = ({ children }: { children: ReactNode }) => <TabLayout>{children}</TabLayout>;

const WeatherTabNavigator = () => {
  const { theme } = useGorlinTheme();
  const { surface, on } = theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  const isStationKnown = useSelector(getIsTidesAndCurrentsEnabled);
  const lowestVersion = useSelector(getTideWeatherAndroidLowestVersion);
  return (
    <Tabs.Navigator
      screenLayout={tabLayout}
      screenOptions={{
        headerShown: false,
        tabBarActiveTintColor: on,
        tabBarInactiveTintColor: mutedColor(theme),
        tabBarLabelStyle: { fontFamily: TAB_FACE, fontSize: 12, lineHeight: 15 },
        tabBarStyle: {
          height: BAR_HEIGHT + bottom,
          backgroundColor: surface,
          borderTopWidth: 0,
          ...getShadowStyleObj('E3'),
          ...raisedEdge(theme),
        },
      }}
    >
      <Tabs.Screen
        name="WeatherOverviewScreen"
        component={WeatherOverviewScreen}
        options={tabOptions('overview', 'weather-cloudy', overviewIds.OVERVIEW_TAB)}
      />
      {hasTides(lowestVersion) ? (
        <Tabs.Screen
          name="WeatherTideScreen"
          component={isStationKnown ? StationTab : WeatherTideScreen}
          options={tabOptions(
            'tide',
            'arrow-collapse-up',
            isStationKnown ? undefined : OrvaneWeatherTideScreen.TIDE_TAB,
          )}
        />
      ) : null}
      <Tabs.Screen
        name="WeatherWavesScreen"
        component={WeatherWavesScreen}
        options={tabOptions('waves', 'waves', wavesIds.WAVES_TAB)}
      />
    </Tabs.Navigator>
  );
};

const SEARCH = 'SearchWeatherScreen';
const SearchButton = () => (
  <GorlinIconButton
    iconName={GorlinIcons.Search}
    mode={ButtonMode.Text}
    color={ButtonColor.UI1}
    size={ButtonSize.Small}
    accessibilityLabel={t('search')}
    testID={screenIds.SEARCH_BUTTON}
    onPress={() => navigationUtils.navigate(SEARCH)}
  />
);

/** Asks every minute for what is missing, as long as somebody looks: a service may fail for a moment. */
const useNextTry = (isMissing: boolean, ask: () => void) => {
  const isOnline = useSelector(getIsInternetReachable);
  const isAwaited = useIsFocused() && isOnline && isMissing;
  const askAgain = useEffectEvent(() => {
    if (platform().appState.isActive()) {
      ask();
    }
  });
  useEffect(() => {
    const timer = isAwaited ? setInterval(() => askAgain(), ONE_MINUTE_IN_MILLISECONDS) : undefined;
    return () => clearInterval(timer);
  }, [isAwaited]);
};

/** Each by itself: a tab doesn't show what it has while that is asked for. An answer without waves or tides is one, too. */
const useMissingWeather = (location: Position) => {
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  const step = useClockStep();
  const hasForecast = useSelector((state: RootState) => Boolean(getComposedMetData(state, step)?.length));
  useNextTry(!hasForecast, () => dispatch(getWeatherMet(location)));
  const marine = leaveOutPastDays(useSelector(getWeatherWorldOnlineData), new Date().setHours(0, 0, 0, 0));
  useNextTry(!marine?.waves.length, () => dispatch(getWeatherWorldOnline(location)));
  const hasStation = useSelector(getSelectedStationInfo) !== null;
  useNextTry(useSelector(getIsTidesAndCurrentsEnabled) && !hasStation, () => {
    // A search over a weak link may take longer, and would begin anew.
    if (!getTidesAndCurrentsLoading(getState())) {
      dispatch(fetchNearestTideStationRequest(location));
    }
  });
};

/** The weather of what is selected, of a place that is searched here, or of where the boat is. */
const WeatherScreen = () => {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const { getState } = useStore<RootState>();
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader title={t('weather')} backAction={navigation.goBack} extraActions={<SearchButton />} />
      ),
    });
  }, [navigation]);
  const isOnline = useSelector(getIsInternetReachable);
  const location = useWeatherPlace();
  useMissingWeather(location);
  const asked = useRef<Position>(undefined);
  // At first, for another place, and again for what is still missing when the internet is back. It may be on its way.
  useEffect(() => {
    if (asked.current && !isOnline) {
      return;
    }
    dispatch(getWeatherWorldOnline(location));
    const hasTides = getSelectedStationInfo(getState()) || getTidesAndCurrentsLoading(getState());
    if (asked.current !== location || !hasTides) {
      dispatch(fetchNearestTideStationRequest(location));
    }
    asked.current = location;
  }, [dispatch, getState, isOnline, location]);
  useEffect(
    () => () => {
      dispatch(setSearchWeatherLocation(null));
    },
    [dispatch],
  );
  return <WeatherTabNavigator />;
};
export default WeatherScreen;
