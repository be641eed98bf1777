import { ROOT_MODE } from '@/chart/modes/rootModes';
import { navigateToAutoRoute } from '@/content/routes/autoRoute/autoRouteActions';
import { openMeasureDistanceMode } from '@/content/routes/measureDistance/measureDistanceMode';
import { useAppDispatch } from '@/core/store/hooks';
import { ButtonIconShape, ButtonMode, GorlinIcons } from '@/design';
import { OrvanePlanBottomSheetNextTrip as ids } from '../activityTestIds';
import { ToolButtons } from '../ToolButtons';
import { toScreen } from '../waysOut';

export const OrvanePlanBottomSheetNextTrip = () => {
  const dispatch = useAppDispatch();
  return (
    <ToolButtons
      testID={ids.SCROLL_VIEW}
      mode={ButtonMode.Outline}
      shape={ButtonIconShape.Round}
      tools={[
        {
          label: 'create_route',
          icon: GorlinIcons.AutomaticRouting,
          testID: ids.AUTO_ROUTE_BUTTON,
          press: () => dispatch(navigateToAutoRoute()),
        },
        {
          label: 'measure_distance',
          icon: GorlinIcons.Distance,
          testID: ids.DISTANCE_BUTTON,
          press: () => dispatch(openMeasureDistanceMode(ROOT_MODE.MEASURE_DISTANCE)),
        },
        {
          label: 'weather_forecast',
          icon: GorlinIcons.Wind,
          testID: ids.WEATHER_BUTTON,
          press: toScreen('WeatherScreen', { screen: 'WeatherOverviewScreen' }),
        },
      ]}
    />
  );
};
