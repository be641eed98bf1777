import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getSpeedUnit } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { dispatchCatchError, segmentTrack } from '@/core/telemetry/reports';
import { GorlinKeyValuesBlock, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { InspectionNotes } from '../../items/InspectionNotes';
import { CompareBlock } from '../compare/CompareBlock';
import { GraphBlock } from '../graph/GraphBlock';
import { TrackMedia } from '../photos/TrackMedia';
import { TrackPlaces } from '../places/TrackPlaces';
import { readSelectedTrack } from '../selectedTrack';
import { isTrack, type Track } from '../track';
import { TRACK_EVENTS } from '../trackEvents';
import { changeTrack } from '../trackOperations';
import { getIsOwnTrackSelected } from '../tracksState';
import { TrackDownloadBlock } from '../trip/TrackDownloadBlock';
import { trackStatistics } from './trackStatistics';

const Statistics = ({ track }: { track: Track }) => {
  const { surface, strokeOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const info = trackStatistics(track, useSelector(getSpeedUnit)).map(([key, value]) => ({
    key: t(key),
    value,
  }));
  return (
    <View style={[styles.statistics, { backgroundColor: surface }]}>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('track_statistics')}
      </GorlinText>
      <View style={[styles.block, { borderColor: strokeOn }]}>
        <GorlinKeyValuesBlock info={info} />
      </View>
    </View>
  );
};

/** Tells whether all that was measured is there, as far as it can be had. */
const useMeasured = (track: Track) => {
  const dispatch = useAppDispatch();
  const [missing, setMissing] = useState<string>();
  const { measured } = track;
  const read = useEffectEvent(() => dispatch(readSelectedTrack(track)));
  useEffect(() => {
    if (measured) {
      read().catch((error: unknown) => {
        setMissing(measured);
        dispatchCatchError(error);
      });
    }
  }, [measured]);
  return !measured || measured === missing;
};

const Content = ({ track, selectedItem }: { track: Track; selectedItem: SelectedItem }) => {
  const dispatch = useAppDispatch();
  const isOwn = useSelector(getIsOwnTrackSelected);
  const isTrip = Boolean(track.sensor_data);
  const isRead = useMeasured(track);
  useEffect(() => {
    segmentTrack(TRACK_EVENTS.TRACK_SELECTED, { is_lorvex_track: isTrip });
  }, [isTrip]);
  return (
    <>
      <TrackDownloadBlock track={track} />
      <GraphBlock />
      <CompareBlock
        track={track}
        onPress={() => dispatch(setMapOverlayRootMode(ROOT_MODE.TRACKS_COMPARING))}
      />
      <TrackPlaces
        disabled={!isOwn}
        onSelect={() => dispatch(setMapOverlayRootMode(ROOT_MODE.TRACKS_PLACE))}
      />
      <InspectionNotes
        selectedItem={selectedItem}
        saveItem={(description) => dispatch(changeTrack(track, { description }))}
      />
      <TrackMedia disabled={!isOwn} />
      {isRead ? <Statistics track={track} /> : null}
    </>
  );
};

/** All about a track: what was measured on it, over time and on the whole. */
const TrackContent = ({ selectedItem }: { selectedItem: SelectedItem }) =>
  isTrack(selectedItem) ? (
    <Content
      key={selectedItem.client_id || selectedItem._id}
      track={selectedItem}
      selectedItem={selectedItem}
    />
  ) : null;
export default TrackContent;

const styles = StyleSheet.create({
  statistics: { padding: 16 },
  block: { marginTop: 20, borderWidth: StyleSheet.hairlineWidth, borderRadius: 8 },
});
