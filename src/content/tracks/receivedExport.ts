import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { getMapOverlayRootModeStack, setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { updateSelection } from '@/chart/selection/selectionActions';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getUserToken } from '@/core/rest/userTokens';
import type { AppThunk } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { offerText } from '../items/shares/shareItem';
import { TRACK_TYPES, type Track } from './track';
import { upsertTracks } from './tracksActions';
import { callGetTrack } from './tracksCloud';

/** The export of a track is ready: its link comes with the track. Whoever pressed the notice wants to share it. */
export const receiveExport =
  (trackId: string, isPressed: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const track: Track = {
      ...(await callGetTrack(trackId, getUserToken(getState()))),
      item_type: TRACK_TYPES.TRACK,
    };
    const { gpx_url } = track;
    // The list of now: it may have changed while we asked.
    const ours = getState().tracks.tracks.find(({ _id }) => _id === trackId);
    if (ours) {
      dispatch(upsertTracks([{ ...ours, gpx_url }]));
    }
    if (isPressed) {
      if (getMapOverlayRootModeStack(getState()).length === 0) {
        dispatch(setMapOverlayRootMode(ROOT_MODE.ACTIVITY));
      }
      dispatch(selectItemAndResetBottomSheet(toSelectedItem(track)));
      if (gpx_url) {
        // Some systems never tell that their sheet has closed.
        offerText({ title: track.name ?? '', message: gpx_url }).catch(dispatchCatchError);
      }
    } else if (getSelectedItem(getState())?._id === trackId) {
      dispatch(updateSelection(toSelectedItem(track)));
    }
  };
