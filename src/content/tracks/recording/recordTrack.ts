import { setCameraToNorth } from '@/chart/camera/cameraActions';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { geolocateSetMode, geolocateStop, UserTrackingMode } from '@/chart/camera/mapState';
import { clearImagesSelection } from '@/chart/selection/selectionActions';
import { getTrackSelectedImages } from '@/chart/selection/selectionSelectors';
import { DEBUG_LOCATION_SERVICE } from '@/core/developer/switches';
import { dialog } from '@/core/dialogs/dialog';
import { devLog } from '@/core/liveLog/developmentLog';
import { getLocation } from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { persistence } from '@/core/persistence/holder';
import { getUserId } from '@/core/session/accountSelectors';
import { perRun } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { grantAlwaysLocationModal } from '../../location/locationPrompt';
import { addLocationListener, removeLocationListener } from '../../location/locationService';
import { LOCATION_USES } from '../../location/locationUses';
import { processNewLocation } from '../../location/ownPosition';
import { removePhotoFiles } from '../uploadPhotos';
import { computeRecordedTrack, getIsTrackInvalid } from './recordedTrack';
import { recordingLog } from './recordingLog';
import {
  getIsRecordingEnabled,
  getLocations,
  getRecordingTrack,
  getTrackingListenerId,
} from './recordingSelectors';
import {
  addLocation,
  computeTrackData,
  replaceLocations,
  setTrackingListener,
  startRecording,
  stopRecording,
} from './recordingState';

/** Milliseconds. From an older position, the track would begin with a line that nobody sailed. */
const LONGEST_REST = 60_000;
/** Milliseconds until a full disk is tried again. */
const RETRY_DELAY = 10_000;

/** Lets the recording have the phone's positions, also in the background, and gives the id of that use. */
const registerRecording = (): AppThunk<Promise<number>> => (dispatch) =>
  addLocationListener(
    {
      onLocation: (location) => {
        if (DEBUG_LOCATION_SERVICE) {
          devLog(`[TRACKING] - ${new Date(location.time)} - ${JSON.stringify(location)}`);
        }
        dispatch(processNewLocation(location));
        dispatch(addLocation(location));
        recordingLog.write();
      },
      onError: dispatchCatchError,
      onBackgroundPermissionNotGranted: (isBlocked) =>
        dispatch(grantAlwaysLocationModal('tracking', isBlocked)),
    },
    {
      locationType: LOCATION_USES.TRACKING_FOREGROUND,
      onClose: {
        action: () => dispatch(stopRecordingAndChangePace()),
        header: t('track_recording.logout_title'),
        description: t('track_recording.logout_detail'),
        buttonText: t('track_recording.logout_button'),
      },
      notificationButton: {
        action: () => dispatch(stopRecordingTrackFromBackground()),
        text: t('stop_track'),
      },
    },
  );

const starting = perRun<{ earlier?: Promise<boolean>; isStarting: boolean }>(() => ({ isStarting: false }));

/** Whether the application ended after the recording was saved, and before it was forgotten. */
const isSaved =
  (time: number | undefined): AppThunk<boolean> =>
  (_dispatch, getState) =>
    getState().tracks.tracks.some(({ speed_distribution: [first] = [] }) =>
      typeof first === 'object' ? first.time === time : false,
    );

const bringBack = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const recording = await recordingLog.read();
  if (!recording) {
    return;
  }
  const { startTimestamp, locationTimestamp, locations, user } = recording;
  if (user !== getUserId(getState()) || dispatch(isSaved(locations[0]?.time))) {
    recordingLog.remove();
    return;
  }
  const id = await dispatch(registerRecording());
  dispatch(startRecording(undefined, locationTimestamp, startTimestamp, id));
  dispatch(replaceLocations(locations));
  dispatch(stopRecordingTrack());
};

/**
 * Goes on with a recording in whose middle the application ended, and asks what is to become of it. Once in a run; where
 * that isn't possible at the moment, with the next call.
 */
export const continueEarlierRecording = (): AppThunk<Promise<boolean>> => (dispatch) => {
  const own = starting();
  own.earlier ??= dispatch(bringBack()).then(
    () => true,
    (error) => {
      own.earlier = undefined;
      dispatchCatchError(error);
      dialog(t('recording_interrupted'));
      return false;
    },
  );
  return own.earlier;
};

export const startRecordingTrack = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const own = starting();
  if (own.isStarting) {
    return;
  }
  own.isStarting = true;
  let id: number | undefined;
  try {
    const center = getRawMapCameraCenter(getState());
    // A new one would take the place of what is on the disk.
    if (!(await dispatch(continueEarlierRecording())) || getIsRecordingEnabled(getState())) {
      return;
    }
    const startTimestamp = Date.now();
    const last = getLocation(getState());
    const location = last && startTimestamp - last.time <= LONGEST_REST ? last : undefined;
    id = await dispatch(registerRecording());
    dispatch(setCameraToNorth(center));
    dispatch(geolocateSetMode(UserTrackingMode.FollowWithHeading));
    dispatch(startRecording(location, location?.time ?? startTimestamp, startTimestamp, id));
    recordingLog.begin();
  } catch (error) {
    if (id !== undefined) {
      removeLocationListener(id);
    }
    dispatchCatchError(error);
  } finally {
    own.isStarting = false;
  }
};

/** Sums up what was recorded, and asks for its name. Positions go on coming: whoever doesn't save it goes on. */
export const createTrack = (): AppThunk => (dispatch, getState) => {
  const recording = getRecordingTrack(getState());
  if (recording.startTimestamp) {
    dispatch(computeTrackData(computeRecordedTrack(getLocations(getState()), recording)));
    navigationUtils.navigate('TracksSaveScreen');
  }
};

export const stopRecordingTrack = (): AppThunk => (dispatch, getState) => {
  const isShort = getIsTrackInvalid(getRecordingTrack(getState()));
  const goOn = { text: t('continue'), style: 'cancel' as const };
  const discard = {
    text: t('discard'),
    style: 'destructive' as const,
    onPress: () => dispatch(stopRecordingAndChangePace()),
  };
  const save = { text: t('save'), onPress: () => dispatch(createTrack()) };
  dialog(
    t(isShort ? 'is_short_recorded_track' : 'continue_save_or_discard_track'),
    isShort ? [goOn, discard] : [goOn, discard, save],
  );
};

/** Nobody looks who could be asked. */
export const stopRecordingTrackFromBackground = (): AppThunk => (dispatch, getState) => {
  if (getIsTrackInvalid(getRecordingTrack(getState()))) {
    dispatch(stopRecordingAndChangePace());
    return;
  }
  dispatch(createTrack());
  dispatch(stopPositions());
};

const stopPositions = (): AppThunk => (dispatch, getState) => {
  const id = getTrackingListenerId(getState());
  if (id !== undefined) {
    removeLocationListener(id);
    dispatch(setTrackingListener(undefined));
  }
};

/** The user has left the save screen: a recording that was stopped for it, and wasn't saved, goes on. */
export const resumeRecording = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const isStopped = () =>
    getIsRecordingEnabled(getState()) && getTrackingListenerId(getState()) === undefined;
  if (!isStopped()) {
    return;
  }
  const id = await dispatch(registerRecording());
  if (isStopped()) {
    dispatch(setTrackingListener(id));
  } else {
    removeLocationListener(id);
  }
};

const endRecording = (): AppThunk => (dispatch) => {
  dispatch(stopPositions());
  dispatch(stopRecording());
  dispatch(geolocateStop());
};

/** Ends the recording without saving it. */
export const stopRecordingAndChangePace = (): AppThunk => (dispatch, getState) => {
  const photos = getTrackSelectedImages(getState());
  dispatch(endRecording());
  recordingLog.remove();
  // They were picked for this track, and would go to the next one.
  dispatch(clearImagesSelection());
  removePhotoFiles(photos);
};

/** Ends the recording of a track that was saved. Until that is on the disk, what was recorded stays there. */
export const endSavedRecording = (): AppThunk => (dispatch, getState) => {
  dispatch(endRecording());
  const forget = async () => {
    await persistence().writeNow('offline');
    if (!getIsRecordingEnabled(getState())) {
      await recordingLog.remove();
    }
  };
  const tryAgain = () => {
    setTimeout(() => forget().catch(tryAgain), RETRY_DELAY);
  };
  forget().catch(tryAgain);
};
