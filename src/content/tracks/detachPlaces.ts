import { store } from '@/core/store/holder';
import { updateTrack } from './saveTrack';

/** Takes places that go away out of the tracks to which they belong. */
export const checkAndDeletePlacesFromTracks = (placeIds: string[]) => {
  const { dispatch, getState } = store();
  for (const track of getState().tracks.tracks) {
    const { recorded_places: places } = track;
    if (places?.some((id) => placeIds.includes(id))) {
      dispatch(updateTrack({ ...track, recorded_places: places.filter((id) => !placeIds.includes(id)) }));
    }
  }
};
