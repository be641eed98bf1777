import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import type { ShownCamera } from '@/chart/camera/camera';
import { useAppDispatch } from '@/core/store/hooks';
import {
  getIsWindOverlayEnabled,
  getWindOverlayTime,
  setIsWindOverlayEnabled,
} from '@/features/weather/overlay/weatherOverlayState';
import { RouteWeatherFrame } from '../weather/RouteWeatherFrame';
import { AutoRouteBottomBarTimeline } from '../weather/timeline/AutoRouteBottomBarTimeline';
import type { DrawnLine } from './editRouteState';

interface Props {
  editRoute: DrawnLine;
  /** Knots. */
  speed: number;
  departureTime?: number;
  camera: ShownCamera;
  saveRoute: () => void;
  onClose: () => void;
  onDepartureTimeChange: (time: number) => void;
}

/** Chooses the departure by the weather along the route. */
export const EditRouteWeatherEdit = ({
  editRoute,
  speed,
  departureTime,
  camera,
  saveRoute,
  onClose,
  onDepartureTimeChange,
}: Props) => {
  const dispatch = useAppDispatch();
  const isWindShown = useSelector(getIsWindOverlayEnabled);
  const windOverlayTime = useSelector(getWindOverlayTime);
  const { bottom } = useSafeAreaInsets();
  const route = editRoute.geometry.coordinates;
  const close = () => {
    if (isWindShown) {
      dispatch(setIsWindOverlayEnabled(false));
    }
    onClose();
  };
  return (
    <View style={{ paddingBottom: bottom, pointerEvents: 'box-none' }}>
      <RouteWeatherFrame
        route={route}
        speed={speed}
        departureTime={departureTime}
        camera={camera}
        isWindShown={isWindShown}
        windOverlayTime={windOverlayTime}
        onClose={close}
        onSave={saveRoute}
      />
      <AutoRouteBottomBarTimeline
        departureTime={departureTime}
        updateDepartureTime={onDepartureTimeChange}
        route={isWindShown ? route : undefined}
        speed={speed}
      />
    </View>
  );
};
