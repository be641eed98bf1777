import { useSelector } from 'react-redux';
import { createPlaceFromCurrentLocation } from '@/content/places/placeOperations';
import { navigateToAutoRoute } from '@/content/routes/autoRoute/autoRouteActions';
import { clearRoute, getBegunRoute } from '@/content/routes/liveRoute/liveRouteState';
import { getIsRecordingEnabled } from '@/content/tracks/recording/recordingSelectors';
import { startRecordingTrack, stopRecordingTrack } from '@/content/tracks/recording/recordTrack';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { GorlinIcons } from '@/design';
import { OrvaneActivityBottomSheetNavigateTools as ids } from '../activityTestIds';
import { ToolButtons } from '../ToolButtons';
import { toScreen } from '../waysOut';

/** Also while nobody knows where the boat is. */
const getIsFollowing = (state: RootState) => getBegunRoute(state) !== undefined;

export const OrvaneActivityBottomSheetNavigateTools = () => {
  const dispatch = useAppDispatch();
  const isRecording = useSelector(getIsRecordingEnabled);
  const isFollowing = useSelector(getIsFollowing);
  return (
    <ToolButtons
      testID={ids.SCROLL_VIEW}
      tools={[
        {
          label: isRecording ? 'stop_track' : 'start_track',
          icon: isRecording ? GorlinIcons.Stop : GorlinIcons.Circle,
          testID: ids.TRACK_BUTTON,
          press: () => dispatch(isRecording ? stopRecordingTrack() : startRecordingTrack()),
        },
        {
          label: isFollowing ? 'stop_navigation' : 'auto_route',
          icon: isFollowing ? GorlinIcons.Stop : GorlinIcons.AutomaticRouting,
          testID: ids.AUTO_ROUTE_BUTTON,
          press: () => dispatch(isFollowing ? clearRoute() : navigateToAutoRoute()),
        },
        {
          label: 'save_location',
          icon: GorlinIcons.AddLocation,
          testID: ids.SAVE_LOCATION_BUTTON,
          press: () => dispatch(createPlaceFromCurrentLocation()),
        },
        {
          label: 'weather_forecast',
          icon: GorlinIcons.Wind,
          testID: ids.WEATHER_BUTTON,
          press: toScreen('WeatherScreen'),
        },
      ]}
    />
  );
};
