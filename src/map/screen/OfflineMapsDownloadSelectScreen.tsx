import { useSelector } from 'react-redux';
import { LIGHT_MODE } from '@/chart/mapColors';
import { MapLocationSource } from '@/content/location/boat/MapLocationSource';
import { placesLayer } from '@/content/places/layers/placeLayers';
import { MapRouteSource } from '@/content/routes/MapRouteSource';
import { MapTrackSource } from '@/content/tracks/MapTrackSource';
import { getLastLocation } from '@/core/location/locationState';
import { getMapColor } from '@/core/session/accountSelectors';
import { DownloadSelectSource } from '@/features/offlineCharts/screens/DownloadSelectSource';
import { OfflineMapsDownloadSelect } from '@/features/offlineCharts/screens/OfflineMapsDownloadSelect';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';

/** Chooses a part of the chart to take on board, with what the user has there to find the way. */
const OfflineMapsDownloadSelectScreen = () => {
  const color = useSelector(getMapColor) ?? LIGHT_MODE;
  return (
    <OfflineMapsDownloadSelect>
      <OrvaneMapStyleAdapter />
      <DownloadSelectSource />
      <MapTrackSource color={color} />
      <MapRouteSource color={color} />
      <placesLayer.Layer color={color} />
      <MapLocationSource
        location={useSelector(getLastLocation)}
        aimLineEnabled={false}
        transportMode={false}
        animateCursor={false}
      />
    </OfflineMapsDownloadSelect>
  );
};
export default OfflineMapsDownloadSelectScreen;
