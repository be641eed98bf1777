import { getMiddleOfMap } from '@/chart/camera/mapSelectors';
import {
  getMapOverlayRootMode,
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedTrack } from '@/content/tracks/selectedTrack';
import type { Track } from '@/content/tracks/track';
import { changeTrackPlaces } from '@/content/tracks/trackOperations';
import { localGuid } from '@/core/ids';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { rememberUser } from '@/core/session/rememberUser';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { tellRequestFailure } from '@/ui/dialogs/notices';
import { findStored, isServerId, timeOfItemChange, withNews } from '../../items/itemLists';
import { setEditPlace } from '../editPlaceState';
import type { Place } from '../place';
import { DEFAULT_PLACE_CATEGORY, DEFAULT_PLACE_COLOR_ID } from '../placeDefaults';
import { clampPlaceDepth } from '../placeFields';
import { postPlaceOnline } from '../placeOperations';
import { downloadPlaces, postPlace, typeAndValidatePlace, updatePlace } from '../placesCloud';
import { getPlacesArray } from '../placesState';
import { waypointCreationPlaceLocationEdited } from './editEvents';
import { findDepth } from './startEditing';

/** Whether a track's place is being made, or only looked at. */
export const TrackPlaceMode = { New: 'new', Default: 'default' } as const;

export const navigateToPlaceEditLocationFromTrack = () =>
  setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK);

export const createWaypointFromTrack = (): AppThunk => (dispatch) => {
  dispatch(resetMapOverlayScreenBuffer());
  navigationUtils.navigate('MapWrapperScreen');
  dispatch(navigateToPlaceEditLocationFromTrack());
};

export const navigateBackToTrackScreen = popMapOverlayRootMode;

/** The place lies in the middle of the chart, and now gets its name beside the track. The depth may come later. */
export const setPlaceFromTrackAndGoBack = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (getMapOverlayRootMode(getState()) !== ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK) {
    // Pressed twice: by now the chart frames the track.
    return;
  }
  const track = getSelectedTrack(getState());
  dispatch(
    setEditPlace({
      track,
      coordinates: getMiddleOfMap(getState()),
      categoryId: DEFAULT_PLACE_CATEGORY,
      colorId: DEFAULT_PLACE_COLOR_ID,
      title: t('nearby_name', { name: track?.name ?? '' }),
      fromTrack: { mode: TrackPlaceMode.New, clientId: localGuid() },
      isHomeHarbor: false,
    }),
  );
  dispatch(setMapOverlayRootMode(ROOT_MODE.TRACKS_PLACE));
  dispatch(waypointCreationPlaceLocationEdited());
  await dispatch(findDepth());
};

/** Replaces a place. Another device may have changed it since this phone last asked. */
const changePlace =
  (place: Place, opened: Place): AppThunk<Promise<Place>> =>
  async (dispatch, getState) => {
    await dispatch(downloadPlaces());
    const known = findStored(getPlacesArray(getState()), place);
    if (known && !isServerId(known._id)) {
      // The cloud hasn't got it yet: it goes there as it is now.
      return dispatch(postPlaceOnline(place));
    }
    return updatePlace({
      ...(known ? withNews(place, opened, known) : place),
      updated_at: timeOfItemChange(known ?? place),
    });
  };

/** Creates a place. One that was sent before may be in the cloud already, which then leaves it as it was. */
const createPlace = async (place: Place, wasSent: boolean): Promise<Place> => {
  const sent = { ...clampPlaceDepth(place), client_id: place.client_id ?? localGuid() };
  const created = await postPlace({ ...sent, _id: localGuid() });
  return wasSent && created._id ? updatePlace({ ...sent, _id: created._id }) : created;
};

/**
 * Saves a place, given also as its form said when it opened, and notes it in its track. Nothing comes back when the cloud
 * hasn't stored it: the form has to stay. Nor when the user has left meanwhile.
 */
export const savePlaceAndUpdateTrack =
  (place: Place, track: Track, opened: Place = {}, wasSent = false): AppThunk<Promise<Place | undefined>> =>
  async (dispatch, getState) => {
    const isSameUser = rememberUser(getState);
    const stored = place._id ? await dispatch(changePlace(place, opened)) : await createPlace(place, wasSent);
    if (!isSameUser()) {
      return undefined;
    }
    if (!stored._id) {
      tellRequestFailure(stored);
      return undefined;
    }
    const recorded = track.recorded_places ?? [];
    dispatch(changeTrackPlaces(track, place._id ? recorded : [...recorded, stored._id]));
    return typeAndValidatePlace(stored, false);
  };
