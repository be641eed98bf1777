import { getMiddleOfMap } from '@/chart/camera/mapSelectors';
import {
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import type { Track } from '@/content/tracks/track';
import { changeTrackPlaces } from '@/content/tracks/trackOperations';
import { localGuid } from '@/core/ids';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { noNetwork } from '@/ui/dialogs/notices';
import { findStored, timeOfItemChange, withNews } from '../../items/itemLists';
import { reset, setEditPlace } from '../editPlaceState';
import type { Place } from '../place';
import { DEFAULT_PLACE_CATEGORY, DEFAULT_PLACE_COLOR_ID } from '../placeDefaults';
import { clampPlaceDepth } from '../placeFields';
import { downloadPlaces, postPlace, typeAndValidatePlace, updatePlace } from '../placesCloud';
import { getPlacesArray } from '../placesState';
import { getDepthAt } from './depthOfPlace';
import { waypointCreationPlaceLocationEdited } from './editEvents';

/** Whether a track's place is being made, or only looked at. */
export const TrackPlaceMode = { New: 'new', Default: 'default' } as const;

export const navigateToPlaceEditLocationFromTrack = () =>
  setMapOverlayRootMode(ROOT_MODE.PLACES_EDIT_LOCATION_FROM_TRACK);

export const createWaypointFromTrack = (): AppThunk => (dispatch) => {
  // Whoever looked at another place of the track and pressed the chart has left that one in the form.
  dispatch(reset());
  dispatch(resetMapOverlayScreenBuffer());
  navigationUtils.navigate('MapWrapperScreen');
  dispatch(navigateToPlaceEditLocationFromTrack());
};

export const navigateBackToTrackScreen = popMapOverlayRootMode;

/** The place lies in the middle of the chart, and now gets its name beside the track. */
export const setPlaceFromTrackAndGoBack = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const coordinates = getMiddleOfMap(getState());
  const trackName = getSelectedItem(getState())?.name ?? '';
  const depth = await getDepthAt(coordinates);
  dispatch(
    setEditPlace({
      coordinates,
      depth,
      categoryId: DEFAULT_PLACE_CATEGORY,
      colorId: DEFAULT_PLACE_COLOR_ID,
      title: t('nearby_name', { name: trackName }),
      fromTrack: { mode: TrackPlaceMode.New },
      isHomeHarbor: false,
    }),
  );
  dispatch(setMapOverlayRootMode(ROOT_MODE.TRACKS_PLACE));
  dispatch(waypointCreationPlaceLocationEdited());
};

/** Replaces a place that the cloud has. Another device may have changed it since this phone last asked. */
const changePlace =
  (place: Place, opened: Place): AppThunk<Promise<Place>> =>
  async (dispatch, getState) => {
    await dispatch(downloadPlaces());
    const known = findStored(getPlacesArray(getState()), place);
    return updatePlace({
      ...(known ? withNews(place, opened, known) : place),
      updated_at: timeOfItemChange(known ?? place),
    });
  };

/**
 * Saves a place, given also as its form said when it opened, and notes it in its track. Nothing comes back when the cloud
 * hasn't stored it: the form has to stay.
 */
export const savePlaceAndUpdateTrack =
  (place: Place, track: Track, opened: Place = {}): AppThunk<Promise<Place | undefined>> =>
  async (dispatch) => {
    const stored = place._id
      ? await dispatch(changePlace(place, opened))
      : await postPlace({ ...clampPlaceDepth(place), _id: localGuid(), client_id: localGuid() });
    if (!stored._id) {
      noNetwork();
      return undefined;
    }
    const recorded = track.recorded_places ?? [];
    dispatch(changeTrackPlaces(track, place._id ? recorded : [...recorded, stored._id]));
    return typeAndValidatePlace(stored, false);
  };
