/*
 * Takes a trip's download from the question about space to the requested task, and undoes it
 * again. A start fetches the structure, then the edges of the trip, and finally hands one download
 * to the downloader; storing the file is the saga's work. Because each request leaves time for a
 * stop, a new start or a sign-out, every start has its own entry in a shared map and checks after
 * each answer that the entry is still there. Failures on the way end in one dialog.
 */
import { internalUserEmailCheck } from '@/core/developer/internalUsers';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { errorMessageOf } from '@/core/errorMessage';
import { API, httpStatusOf } from '@/core/rest';
import { getUserQuarnData } from '@/core/rest/userTokens';
import { getUserEmail } from '@/core/session/accountSelectors';
import { handleSetQuarnToken } from '@/core/session/accountToken';
import { rememberUser } from '@/core/session/rememberUser';
import { perRun } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { removeDownloadTaskAndDeleteFile, requestDownloadTask } from '@/core/transfers/downloader';
import { t } from '@/i18n/texts';
import { addLeadingZeroToTime } from '@/measures/units';
import { platform } from '@/platform';
import { isRecord } from '@/platform/isRecord';
import type { Track, TripData } from '../track';
import {
  hideLorvexDownLoadSpinner,
  resetTracksLoadingState,
  setLorvexStructure,
  showLorvexDownLoadSpinner,
  unSetLorvexStatus,
  unSetLorvexStructure,
} from '../tracksActions';
import { dropTable, type TripStructure } from './tripDatabase';
import { genericError, showNoSpaceAlert, showSpaceAvailableAlert } from './tripDialogs';
import { getTripTasks, isPlainFileName, partIdOf, taskIdOf } from './tripFiles';
import {
  buildGetLorvexDataUrl,
  callGetLorvexStructure,
  callGetLorvexTrackEdges,
  type TripEdges,
} from './tripRequests';

/** Samples in one part. All that are asked for are spread over the whole trip, so one part is enough. */
export const MAX_ITEMS_REQUESTED_TO_CS = 10_000;

const FORBIDDEN = 403;

/**
 * Compares the whole host, port included, so an address that merely contains a service's name
 * doesn't pass. One that can't be parsed makes URL throw and counts as foreign.
 */
const isServiceAddress = (address: string): boolean => {
  try {
    const { protocol, host } = new URL(address);
    const services = Object.values(API.API_LIST).map((service) => new URL(service).host);
    return protocol === 'https:' && services.includes(host);
  } catch {
    return false;
  }
};

/** The account's token goes to this address, and somebody else may have written it into a track that they share. */
const isTrusted = ({ tracks }: RootState, { lorvexUrl }: TripData) =>
  tracks.tracks.some(({ sensor_data }) => sensor_data?.lorvexUrl === lorvexUrl) ||
  isServiceAddress(lorvexUrl);

const getStructure = async ({ deviceId, tripId }: TripData): Promise<TripStructure> => {
  try {
    const structure = await callGetLorvexStructure(deviceId, tripId);
    // Without fields the table would have nothing but times, so an empty answer counts as a
    // failure. The error is thrown inside the try and gets the same prefix as a failed request.
    if (Object.keys(structure ?? {}).length === 0) {
      throw new Error(t('sync_failed_details'));
    }
    return structure;
  } catch (error) {
    if (httpStatusOf(error) === FORBIDDEN) {
      // The name travels with the error because nameOf makes it the dialog's title. An ordinary
      // Error has the title "Error".
      throw Object.assign(new Error(t('device_not_linked_alert')), { name: t('device_not_linked') });
    }
    const { message } = isRecord(error) ? error : {};
    throw new Error(`Error trying to get trip structure: ${message || JSON.stringify(error)}`, {
      cause: error,
    });
  }
};

/** The last moment of a day, for a trip whose end was recorded before its start. */
export const fixWrongFinishDate = (date: Date): Date => {
  // getMonth counts from 0, hence the 1. Both numbers need two digits, as in 06-01, for the text
  // to be a valid ISO date.
  const day = [date.getMonth() + 1, date.getDate()].map(addLeadingZeroToTime).join('-');
  return new Date(`${date.getFullYear()}-${day}T23:59:59.999+00:00`);
};

const getEdges = async ({ deviceId, tripId }: TripData, isInternalUser: boolean) => {
  const edges: TripEdges | undefined = await callGetLorvexTrackEdges(deviceId, tripId);
  if (!edges?.startTime || !edges.finishTime) {
    throw new Error(isInternalUser ? `Error trying to get trip id: ${tripId}` : t('sync_failed_details'));
  }
  // The track's own times go before the trip's. The check above still demands both of the trip's,
  // even where the track's are there.
  const start = new Date(edges.trackStartTime ?? edges.startTime);
  const finish = new Date(edges.trackFinishTime ?? edges.finishTime);
  // With a start at 13:00 and a finish at 12:00 the range would be empty, so it runs to the end of
  // the start's day. Equal times stay as they are.
  return { start, finish: start > finish ? fixWrongFinishDate(start) : finish };
};

const nameOf = (error: unknown) => (error instanceof Error ? error.name : t('error'));

/** The starts that are under way, by trip. Whoever stops one, or begins anew, takes its place: its answers come too late. */
const starts = perRun(() => new Map<string, object>());

/** Whether a trip is on its way, or about to be. One that has failed can be asked for again. */
export const isTripComing = (state: RootState, tripId: string) =>
  starts().has(tripId) || getTripTasks(state, tripId).some(({ error }) => !error);

/** Everything of one trip goes: what was stored, and what is still on its way. */
export const stopLorvexAndDeleteFiles =
  (tripId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Comes first: from here on a start that is still waiting for an answer finds itself unwanted
    // and requests nothing more.
    starts().delete(tripId);
    const tasks = getTripTasks(getState(), tripId);
    dispatch(unSetLorvexStructure(tripId));
    dispatch(unSetLorvexStatus(tripId));
    dispatch(resetTracksLoadingState());
    for (const { id } of tasks) {
      await dispatch(removeDownloadTaskAndDeleteFile(id));
    }
    dropTable(tripId);
  };

export const startLorvexDownload =
  ({ sensor_data: trip }: Track, rowsPerRequest: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!trip) {
      throw new Error('Trying to download track without sensor_data');
    }
    const { tripId, lorvexUrl } = trip;
    if (!getIsInternetReachable(getState())) {
      genericError(t('function_needs_internet'));
      dispatch(hideLorvexDownLoadSpinner());
      return;
    }
    const isSameUser = rememberUser(getState);
    // An empty object serves as the start's identity. Two starts of the same trip have different
    // objects, so the comparison tells them apart where the trip's id couldn't.
    const start = {};
    const isWanted = () => starts().get(tripId) === start && isSameUser();
    try {
      // Remains of a failed download go before the entry is set, because the clearing deletes the
      // trip's entry and would otherwise end this very start.
      if (getTripTasks(getState(), tripId).some(({ error }) => error)) {
        await dispatch(stopLorvexAndDeleteFiles(tripId));
      }
      // The entry must stand before the checks below, since the catch tells of an error only while
      // the start is wanted.
      starts().set(tripId, start);
      if (!isPlainFileName(tripId) || !isTrusted(getState(), trip)) {
        throw new Error(t('sync_failed_details'));
      }
      dispatch(showLorvexDownLoadSpinner());
      const structure = await getStructure(trip);
      if (!isWanted()) return;
      // Goes into the state before the download is requested, since the saga takes the table's
      // columns from there when the file has come.
      dispatch(setLorvexStructure(tripId, structure));
      const isInternalUser = internalUserEmailCheck(getUserEmail(getState()) ?? '');
      const { start: from, finish: to } = await getEdges(trip, isInternalUser);
      if (!isWanted()) return;
      // One task with part number 0 brings the whole trip. A date that can't be read makes
      // toISOString throw, and so ends in the dialog below instead of a request.
      dispatch(
        requestDownloadTask(taskIdOf(tripId, 0), {
          url: buildGetLorvexDataUrl(lorvexUrl, from.toISOString(), to.toISOString(), rowsPerRequest),
          destination: `${partIdOf(tripId, 0)}.json`,
          description: t('downloading_additional_data_sets'),
          // Read only now: it may have been renewed meanwhile.
          authorization: getUserQuarnData(getState())?.quarnAccessToken,
        }),
      );
    } catch (error) {
      // Whoever has stopped the start, or begun another, isn't told of its failure.
      if (isWanted()) {
        genericError(nameOf(error), errorMessageOf(error) || t('sync_failed_details'));
      }
    } finally {
      // Clears only its own entry. If a later start has taken the place, the spinner belongs to
      // that one and must go on.
      if (starts().get(tripId) === start) {
        starts().delete(tripId);
        dispatch(hideLorvexDownLoadSpinner());
      }
    }
  };

/** Asks whether the trip's data shall take their room on the phone. */
export const offerDownload =
  (track: Track, rowsPerRequest = MAX_ITEMS_REQUESTED_TO_CS): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // A missing size counts as 0 and so passes the comparison with the free space.
    const size = track.sensor_data?.data_size ?? 0;
    // Isn't waited for, so the question appears without delay; the token is read only when the
    // download is requested.
    dispatch(handleSetQuarnToken());
    const freeSpace = await platform().files.freeSpace();
    if (size > freeSpace) {
      showNoSpaceAlert();
    } else {
      showSpaceAvailableAlert(size, freeSpace, () => dispatch(startLorvexDownload(track, rowsPerRequest)));
    }
  };

export const checkAndStartDownload =
  (track: Track, rowsPerRequest: number): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // A size of 0 is treated like a missing one.
    if (track.sensor_data?.data_size) {
      await dispatch(offerDownload(track, rowsPerRequest));
    } else {
      genericError(t('file_size_missing'), t('unable_to_download'));
    }
  };
