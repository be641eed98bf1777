import { useSelector } from 'react-redux';
import { FullInspectorContentSection } from '@/chart/inspector/contentParts';
import { segmentTrack } from '@/core/telemetry/reports';
import { GorlinIcon, GorlinIcons, GorlinListItem, GorlinListItemMiddle } from '@/design';
import { t } from '@/i18n/texts';
import { useProperties } from '../graph/useProperties';
import { getIsStillDownloading } from '../selectedTrack';
import type { Track } from '../track';
import { TRACK_EVENTS } from '../trackEvents';

/** The way to several graphs at once. */
export const CompareBlock = ({ track, onPress }: { track: Track; onPress: () => void }) => {
  const isStillDownloading = useSelector(getIsStillDownloading);
  const properties = useProperties(track);
  if (isStillDownloading || properties.all.length === 0) {
    return null;
  }
  const press = () => {
    segmentTrack(TRACK_EVENTS.COMPARE_DATA_SET, { type: 'navigation' });
    onPress();
  };
  return (
    <FullInspectorContentSection>
      <GorlinListItem
        middleComponent={<GorlinListItemMiddle title={t('compare_data_sets')} />}
        rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} />}
        onPress={press}
      />
    </FullInspectorContentSection>
  );
};
