import { useSelector } from 'react-redux';
import { FullInspectorContentSection, InspectorListItemSimple } from '@/chart/inspector/contentParts';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { getSpeedUnit } from '@/core/settings/selectors';
import { seconds } from '@/measures/time';
import type { SpeedUnit } from '@/measures/units';
import { useForceUpdateInterval } from '@/ui/paper';
import { getVesselRows } from './vesselRows';

export const RadarContent = ({ item, speedUnit }: { item: SelectedItem; speedUnit: SpeedUnit }) => {
  // A silent vessel's report grows older all the same.
  useForceUpdateInterval(seconds(10));
  const rows = getVesselRows(item, speedUnit, Date.now());
  return (
    <FullInspectorContentSection isLast>
      {rows.map(({ label, value }, index) => (
        <InspectorListItemSimple
          key={label}
          label={label}
          value={value}
          dividerBelow={index < rows.length - 1}
        />
      ))}
    </FullInspectorContentSection>
  );
};

const VesselContent = ({ selectedItem }: { selectedItem: SelectedItem }) => (
  <RadarContent item={selectedItem} speedUnit={useSelector(getSpeedUnit)} />
);
export default VesselContent;
