import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { useSelector, useStore } from 'react-redux';
import {
  clearUndo,
  selectTrackImages,
  undoUnselectTrackImage,
  unselectTrackImage,
} from '@/chart/selection/selectionActions';
import { getTrackInitialImages, getTrackSelectedImages } from '@/chart/selection/selectionSelectors';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { MapItemStatus, setVisibilityFlag } from '@/core/items/itemVisibility';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { dispatchCatchError } from '@/core/telemetry/reports';
import { ButtonMode, ButtonSize, GorlinButton, GorlinHeader } from '@/design';
import { withPreventMultiClick } from '@/design/touch/withPreventMultiClick';
import { t } from '@/i18n/texts';
import { ScreenWrapper } from '@/ui/screens/ScreenWrapper';
import { validateTrack } from '../../items/validators';
import { findNameNearby } from '../../places/editor/placeName';
import { getCheckedPlaces, getNewTrackPlaces } from '../../places/trackPlaces';
import { TracksMapThumbnail } from '../sharing/TracksMapThumbnail';
import type { Track } from '../track';
import { TracksSaveScreen as ids } from '../trackTestIds';
import { pickTrackPhotos } from '../uploadPhotos';
import { getComputedTrackData } from './recordingSelectors';
import type { RecordedTrackData } from './recordingState';
import { resumeRecording } from './recordTrack';
import { postTrackAndGoBack } from './saveTrack';
import { type TrackForm, TracksEdit } from './TracksEdit';

const initialForm = (state: RootState): TrackForm => ({
  name: '',
  from: '',
  to: '',
  description: '',
  showTrack: true,
  places: getCheckedPlaces(getNewTrackPlaces(state)),
});

const toTrack = (
  recorded: RecordedTrackData | undefined,
  { places, showTrack, ...texts }: TrackForm,
): Track => ({
  ...recorded,
  ...texts,
  flags: setVisibilityFlag(showTrack ? MapItemStatus.Visible : MapItemStatus.Hidden, false),
  recorded_places: places.flatMap(({ _id, isChecked }) => (isChecked && _id ? [_id] : [])),
});

type Ends = Pick<TrackForm, 'from' | 'to'>;

/** Names the ends of the track as the map does, unless the user has been faster. */
const useNamesOfEnds = (
  recorded: RecordedTrackData | undefined,
  onFound: (end: keyof Ends, name: string) => void,
) => {
  const isOnline = useSelector(getIsInternetReachable);
  // Once, with what there was when the screen opened.
  const first = useRef({ recorded, isOnline, onFound });
  useEffect(() => {
    const { recorded: track, isOnline: canAsk, onFound: tell } = first.current;
    const coordinates = track?.geometry.coordinates ?? [];
    const ask = async (end: keyof Ends, position = coordinates[0]) => {
      const nearest = position && (await findNameNearby(position));
      if (nearest?.properties?.name) {
        tell(end, nearest.properties.name);
      }
    };
    if (canAsk) {
      ask('from').catch(dispatchCatchError);
      ask('to', coordinates.at(-1)).catch(dispatchCatchError);
    }
  }, []);
};

// A second press would save the track twice.
const SaveButton = withPreventMultiClick(GorlinButton);

/** Names what was recorded, and saves it. Whoever goes back goes on recording. */
const TracksSaveScreen = () => {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { getState } = useStore<RootState>();
  // Once it is saved, the recording has gone while the screen still closes.
  const [recorded] = useState(() => getComputedTrackData(getState()));
  const [shown] = useState((): Track => ({ ...recorded }));
  const [form, setForm] = useState(() => initialForm(getState()));
  const edited = useRef(new Set<string>());
  const photos = useSelector(getTrackSelectedImages);
  // Those of the item that is selected on the map: they count first in the list from which one is taken out.
  const others = useSelector(getTrackInitialImages).length;

  useNamesOfEnds(recorded, (end, name) => {
    if (!edited.current.has(end)) {
      setForm((current) => ({ ...current, [end]: name }));
    }
  });
  const change = (changes: Partial<TrackForm>) => {
    for (const field of Object.keys(changes)) {
      edited.current.add(field);
    }
    setForm((current) => ({ ...current, ...changes }));
  };

  useEffect(
    () => () => {
      dispatch(resumeRecording());
      // The form may come back, for the same recording: without what stood there to be taken back.
      dispatch(clearUndo());
    },
    [dispatch],
  );

  const track = toTrack(recorded, form);
  const isValid = validateTrack(track);
  const save = useRef(() => {});
  save.current = () => dispatch(postTrackAndGoBack({ ...track, images: photos }));
  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader
          title={t('save_track')}
          backAction={navigation.goBack}
          extraActions={
            <SaveButton
              text={t('save')}
              mode={ButtonMode.Text}
              size={ButtonSize.Small}
              disabled={!isValid}
              testID={ids.SAVE_BUTTON}
              onPress={() => save.current()}
            />
          }
        />
      ),
    });
  }, [navigation, isValid]);

  const addPhotos = async () => {
    const picked = await pickTrackPhotos();
    if (picked.length > 0) {
      dispatch(selectTrackImages(picked));
    }
  };
  return (
    <ScreenWrapper>
      <TracksEdit
        form={form}
        photos={photos}
        thumbnail={recorded ? <TracksMapThumbnail track={shown} testID={ids.THUMBNAIL_IMAGE} /> : null}
        onChange={change}
        onAddPhotos={() => addPhotos().catch(dispatchCatchError)}
        onRemovePhoto={(index) => dispatch(unselectTrackImage(others + index))}
        onUndo={() => dispatch(undoUnselectTrackImage())}
        onRemovalSettled={() => dispatch(clearUndo())}
      />
    </ScreenWrapper>
  );
};
export default TracksSaveScreen;
