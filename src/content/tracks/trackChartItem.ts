import { ORVANE_QUERY_FEATURES } from '@/chart/mapConstants';
import {
  amongst,
  type ChartItem,
  createdAmongst,
  type ItemAction,
  MiniInspectorSelectionType,
  showDetails,
} from '@/chart/selection/chartItem';
import { kindOf } from '@/chart/selection/mapFeatures';
import { isItemTrack, type SelectedItem, type SelectedPhoto } from '@/chart/selection/selectedItem';
import { withImages } from '@/chart/selection/selectedPhotos';
import type { MapFeature } from '@/chart/selection/selectionActions';
import { answered, refused } from '@/core/items/listReducer';
import { lazyPart } from '@/core/lazyCode';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { GorlinIcons } from '@/design/icons/gorlinIcons';
import { i18n, t } from '@/i18n/texts';
import { getShortReadableDate } from '@/measures/readable';
import { actionsByType, changeVisibility, deleteItem, itemMenu, saveShared } from '../items/itemActions';
import { exportTrack, shareTrack, tripAction } from './inspector/trackActions';
import { isTrack, TRACK_TYPES, type TrackImage } from './track';
import { changeTrack } from './trackOperations';
import { type deleteTrackImageFailure, deleteTrackImageRequest } from './trackPhotos';
import { asUploaded, withPutBack } from './trackPhotosState';
import { TRACKS_ACTION_TYPES } from './tracksActions';
import { getAllTracksAndBin, getIsOwnTrackSelected, getVisibleTracks } from './tracksState';

const Kind = ORVANE_QUERY_FEATURES;

const askForName =
  (item: SelectedItem): AppThunk =>
  (dispatch) => {
    const onSave = (name: string) => {
      if (isTrack(item)) {
        dispatch(changeTrack(item, { name }));
      }
    };
    const label = t('title');
    const params = { label, placeHolder: label, defaultValue: item.name, isMultiline: false, onSave };
    navigationUtils.navigate('InputScreen', params);
  };
const rename: ItemAction = { label: 'rename', icon: GorlinIcons.Edit, press: askForName };

const details = showDetails('track_details');
const ownActions: NonNullable<ChartItem['actions']> = (item, state) => [
  shareTrack,
  details,
  exportTrack,
  rename,
  tripAction(item, state),
  ...changeVisibility,
  deleteItem,
];
/** Of others, who have shared them. */
const SAVED = [exportTrack, details, ...changeVisibility, deleteItem];

/** Opens the photos of a track at the one whose marker was pressed. */
const openPhoto = (track: SelectedItem, feature: MapFeature) => {
  if (kindOf(feature) !== Kind.TRACK_IMAGE || !isItemTrack(track)) {
    return false;
  }
  navigationUtils.navigate('GalleryLightboxScreen', {
    index: feature.properties?.trackImageIndex,
    title: track.name,
    subtitle: getShortReadableDate(track.created_at, true, i18n),
  });
  return true;
};

const Averages = lazyPart(() => import('./AverageDataSets'));
const Content = lazyPart(() => import('./inspector/TrackContent'));

/** Whether a photo is the one that was picked from this file. */
const isPicked = (path: string | undefined) => (photo: SelectedPhoto) =>
  path !== undefined && 'path' in photo && photo.path === path;

/** The user's own tracks, and those that others have shared. */
export const trackChartItem: ChartItem = {
  kind: MiniInspectorSelectionType.Track,
  types: {
    [TRACK_TYPES.TRACK]: Kind.TRACK,
    [TRACK_TYPES.NEW_TRACK]: Kind.TRACK,
    [TRACK_TYPES.SHARED_TRACK]: Kind.TRACK,
    [TRACK_TYPES.SAVED_TRACK]: Kind.TRACK,
  },
  features: { [Kind.TRACK]: TRACK_TYPES.TRACK },
  nearby: 'nearby_tracks',
  find: amongst(getAllTracksAndBin),
  created: {
    action: TRACKS_ACTION_TYPES.POST_TRACK_SUCCESS,
    // What the user has hidden stays hidden.
    find: (state, answer) =>
      'speed_distribution' in answer || 'measured' in answer
        ? createdAmongst(getVisibleTracks(state), answer)
        : undefined,
  },
  follow: (on) => {
    on(deleteTrackImageRequest, (state, { payload: { trackId, imageId } }) =>
      withImages(state, trackId, (images = []) => images.filter(({ id }) => id !== imageId)),
    );
    on(
      refused<ReturnType<typeof deleteTrackImageFailure>['meta']>(
        TRACKS_ACTION_TYPES.DELETE_TRACK_IMAGE_FAILURE,
      ),
      (state, { meta }) => withImages(state, meta.trackId, (images = []) => withPutBack(images, meta)),
    );
    on(
      answered<TrackImage, { path?: string }>(TRACKS_ACTION_TYPES.UPLOAD_TRACK_IMAGE_SUCCESS),
      (state, { payload: photo, meta: { path } = {} }) =>
        withImages(state, photo.track_id, (images = []) =>
          images.some(isPicked(path))
            ? images.map((image) => (isPicked(path)(image) ? asUploaded(image, photo) : image))
            : [...images, photo],
        ),
    );
    on(
      refused<{ trackId: string; image: TrackImage }>(TRACKS_ACTION_TYPES.UPLOAD_TRACK_IMAGE_FAILURE),
      (state, { meta: { trackId, image } }) =>
        withImages(state, trackId, (images = []) => images.filter((other) => !isPicked(image.path)(other))),
    );
  },
  openPart: openPhoto,
  mark: () => ({ icon: GorlinIcons.Tracks }),
  // Where a sailing processor was on board.
  summary: (item) => (isTrack(item) && item.sensor_data ? Averages : undefined),
  Content,
  details: 'track_details',
  // Only its owner shares a track from here.
  cardActions: [{ ...shareTrack, fits: (_track, state) => getIsOwnTrackSelected(state) }],
  actions: (item, state) =>
    actionsByType(ownActions(item, state), {
      [TRACK_TYPES.SAVED_TRACK]: SAVED,
      [TRACK_TYPES.SHARED_TRACK]: [saveShared],
    })(item, state),
  menu: itemMenu(TRACK_TYPES.TRACK, TRACK_TYPES.SAVED_TRACK),
};
