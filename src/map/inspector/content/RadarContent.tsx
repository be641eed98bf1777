import { useMemo } from 'react';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import type { SpeedUnit } from '@/measures/units';
import { FullInspectorContentSection } from './FullInspectorContentSection';
import { InspectorListItemSimple } from './InspectorListItemSimple';
import { getVesselRows } from './vesselRows';

export const RadarContent = ({ item, speedUnit }: { item: SelectedItem; speedUnit: SpeedUnit }) => {
  const rows = useMemo(() => getVesselRows(item, speedUnit, Date.now()), [item, speedUnit]);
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
