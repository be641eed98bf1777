import { memo } from 'react';
import { useSelector } from 'react-redux';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { getIsWindOverlayEnabled, getOverlayType } from '@/features/weather/overlay/weatherOverlayState';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';

/** What the main map adds to the chart; other maps show no weather. */
export const MapStyleAdapter = memo(function MapStyleAdapter() {
  return (
    <OrvaneMapStyleAdapter
      rootMode={useSelector(getMapOverlayRootMode)}
      isWindOverlayEnabled={useSelector(getIsWindOverlayEnabled)}
      overlayType={useSelector(getOverlayType)}
    />
  );
});
