/*
 * Draws one pressable row in a track's details that mirrors the state of its trip download. The
 * store decides everything: selectors say whether the row appears, which text it has and whether
 * it shows a stop or a download icon, and a press dispatches the matching thunk. The component
 * keeps no state of its own, so a change made elsewhere shows here as well.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  GorlinCircularProgress,
  GorlinIcon,
  GorlinIcons,
  GorlinRipple,
  GorlinText,
  TextVariant,
} from '@/design';
import { t } from '@/i18n/texts';
import { getIsStillDownloading, getParsingPercentage } from '../selectedTrack';
import type { Track } from '../track';
import { getIsTracksLoading } from '../tracksState';
import { cancelDownload } from './tripDialogs';
import { offerDownload, stopLorvexAndDeleteFiles } from './tripDownload';
import { getTripTasks } from './tripFiles';

/**
 * One failed task outweighs others that still run, so the user can ask again. The loading flag
 * covers the time in which structure and edges are being fetched and no task exists yet.
 */
const getProgress = (state: RootState, tripId: string) => {
  const tasks = getTripTasks(state, tripId);
  if (tasks.some(({ error }) => error)) return 'failed';
  return tasks.length > 0 || getIsTracksLoading(state) ? 'coming' : 'none';
};

/** Brings what a sailing processor has measured along a track onto the phone. There is none once it is there. */
export const TrackDownloadBlock = ({ track }: { track: Track }) => {
  const dispatch = useAppDispatch();
  const tripId = track.sensor_data?.tripId ?? '';
  const isOffered = useSelector(getIsStillDownloading);
  const progress = useSelector((state: RootState) => getProgress(state, tripId));
  const isParsing = useSelector(getParsingPercentage) > 0;
  // Returns only after all the hooks have run, since React needs the same hooks in the same order
  // at each render.
  if (!isOffered) {
    return null;
  }
  const isComing = progress === 'coming';
  const text = isComing
    ? t(isParsing ? 'parsing_additional_data_sets' : 'downloading_additional_data_sets')
    : t(progress === 'failed' ? 'sync_failed_details' : 'download_other_datasets');
  // Stopping asks for confirmation first. After a failure the press offers the download anew, and
  // the start then clears what the failed one left.
  const press = () =>
    isComing
      ? cancelDownload(() => dispatch(stopLorvexAndDeleteFiles(tripId)), false)
      : dispatch(offerDownload(track));
  return (
    <FullInspectorContentSection>
      <GorlinRipple onPress={press} borderRadius={0} style={styles.row}>
        {isComing ? (
          <GorlinCircularProgress loop iconName={GorlinIcons.Stop} />
        ) : (
          <GorlinIcon name={GorlinIcons.Download} />
        )}
        <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
          {text}
        </GorlinText>
      </GorlinRipple>
    </FullInspectorContentSection>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    minHeight: 70,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  text: { flexShrink: 1, fontSize: 16, textAlign: 'center' },
});
