import { memo } from 'react';
import { useSelector } from 'react-redux';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';
import { getMapOverlayRootMode } from '../overlay/overlayState';
import { getIsWindOverlayEnabled, getOverlayType } from '../weatherOverlay/weatherOverlayState';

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
