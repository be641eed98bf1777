import { useSelector } from 'react-redux';
import { DARK_MODE, LIGHT_MODE } from '@/chart/mapColors';
import { InRow } from '@/chart/view/parts';
import { MapLocationSource } from '@/content/location/boat/MapLocationSource';
import { placesLayer } from '@/content/places/layers/placeLayers';
import { MapRouteSource } from '@/content/routes/MapRouteSource';
import { MapTrackSource } from '@/content/tracks/MapTrackSource';
import { getLastLocation } from '@/core/location/locationState';
import { useGorlinTheme } from '@/design';
import { DownloadSelectSource } from '@/features/offlineCharts/screens/DownloadSelectSource';
import { OfflineMapsDownloadSelect } from '@/features/offlineCharts/screens/OfflineMapsDownloadSelect';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';

/** What is on board already, and what the user has there to find the way. */
export const LayersAroundAreas = () => {
  const color = useGorlinTheme().theme.dark ? DARK_MODE : LIGHT_MODE;
  return (
    <>
      <OrvaneMapStyleAdapter />
      <DownloadSelectSource />
      <InRow row="places">
        <placesLayer.Layer color={color} />
      </InRow>
      <InRow row="routes">
        <MapRouteSource color={color} />
      </InRow>
      <InRow row="tracks">
        <MapTrackSource color={color} />
      </InRow>
      <InRow row="location">
        <MapLocationSource
          location={useSelector(getLastLocation)}
          aimLineEnabled={false}
          transportMode={false}
          animateCursor={false}
        />
      </InRow>
    </>
  );
};

/** Chooses a part of the chart to take on board. */
const OfflineMapsDownloadSelectScreen = () => (
  <OfflineMapsDownloadSelect>
    <LayersAroundAreas />
  </OfflineMapsDownloadSelect>
);
export default OfflineMapsDownloadSelectScreen;
