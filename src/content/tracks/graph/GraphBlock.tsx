import { useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { segmentTrack } from '@/core/telemetry/reports';
import { GorlinDropdown, GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import type { TrackVariablesParams } from '../compare/TrackVariablesScreen';
import { getIsStillDownloading, getSelectedTrack } from '../selectedTrack';
import type { Track } from '../track';
import { TRACK_EVENTS } from '../trackEvents';
import { setSelectedTrackProperty } from '../tracksActions';
import { getSelectedTrackProperty } from '../tracksState';
import { LorvexGraph } from './LorvexGraph';
import { labelOf, type PropertyItem } from './properties';
import { type Properties, useProperties } from './useProperties';

/** The chooser offers so many at once, and the way to the others. */
const FIRST = 4;

const Chooser = ({ track, properties }: ChosenProps) => {
  const dispatch = useAppDispatch();
  const selected = useSelector(getSelectedTrackProperty);
  const { offered, all } = properties;
  const first = offered.slice(0, FIRST);
  /** What was shown besides. */
  const [others, setOthers] = useState<PropertyItem[]>([]);
  const known = [...first, ...others];
  const isSelected = ({ value }: PropertyItem) => value === selected;
  if (all.some(isSelected) && !known.some(isSelected)) {
    setOthers([...others, { label: labelOf(selected), value: selected }]);
  }
  const select = (value: string) => dispatch(setSelectedTrackProperty(value));
  const choose = (value: string) => {
    select(value);
    segmentTrack(TRACK_EVENTS.GRAPH_SELECTED, { type: value });
  };
  const seeMore = () => {
    const params: TrackVariablesParams = { subtitle: track.name, onSelect: select, listItems: all };
    navigationUtils.navigate('TrackVariablesScreen', params);
  };
  return (
    <GorlinDropdown
      data={known}
      defaultValue={selected}
      onChangeItem={(value) => choose(String(value))}
      showLastItem
      lastItemLabel={t('see_more')}
      onLastItemPress={seeMore}
      style={styles.chooser}
    />
  );
};

/** What was measured along the selected track, over time: one thing that the user chooses, or those that are given. */
export const GraphBlock = ({ graphTypes }: { graphTypes?: readonly string[] }) => {
  const track = useSelector(getSelectedTrack);
  return track ? <Measured key={track.client_id || track._id} track={track} graphTypes={graphTypes} /> : null;
};

const Measured = ({ track, graphTypes }: { track: Track; graphTypes?: readonly string[] }) => {
  const properties = useProperties(track);
  return properties.all.length > 0 ? (
    <FullInspectorContentSection>
      {graphTypes ? (
        <LorvexGraph track={track} typeIds={graphTypes} />
      ) : (
        <ChosenGraph track={track} properties={properties} />
      )}
    </FullInspectorContentSection>
  ) : null;
};

interface ChosenProps {
  track: Track;
  properties: Properties;
}

const ChosenGraph = ({ track, properties }: ChosenProps) => {
  const dispatch = useAppDispatch();
  const selected = useSelector(getSelectedTrackProperty);
  const isStillDownloading = useSelector(getIsStillDownloading);
  const { first } = properties;
  useEffect(() => {
    if (first !== undefined) dispatch(setSelectedTrackProperty(first));
  }, [dispatch, first]);
  const typeIds = useMemo(() => [selected], [selected]);
  return (
    <>
      {isStillDownloading ? (
        <GorlinText role="heading" variant={TextVariant.Header1} style={styles.title}>
          {t('boat_speed')}
        </GorlinText>
      ) : (
        <Chooser track={track} properties={properties} />
      )}
      <LorvexGraph track={track} typeIds={typeIds} />
    </>
  );
};

const styles = StyleSheet.create({
  title: { padding: 16 },
  chooser: { width: 250, marginHorizontal: 16, marginTop: 16 },
});
