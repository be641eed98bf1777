import { memo, useEffect, useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { DARK_MODE, getBrightnessColorMode, getColor, LIGHT_MODE } from '@/chart/mapColors';
import { DSHARE } from '@/chart/mapConstants';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { InRow, MapLayer, Rows, ShapeSource, StyleSource } from '@/chart/view/parts';
import { getEncOnly } from '@/core/session/accountSelectors';
import { useGorlinTheme } from '@/design';
import { getUnavailablePoleAreasFeatureCollection } from '@/features/offlineCharts/poleAreas';
import { isOnlyOnWater } from '@/features/weather/overlay/overlayLegend';
import type { OverlayType } from '@/features/weather/overlay/overlayTypes';
import { WeatherOverlaySource } from '@/features/weather/overlay/WeatherOverlaySource';
import {
  getIsWindOverlayEnabled,
  getOverlayType,
  getWindOverlayTime,
} from '@/features/weather/overlay/weatherOverlayState';
import { ROW_NAMES } from './layerRows';

/** The chart's own sources, with and without what isn't official. */
export const TOVRIC_SOURCE_ID = 'tovric-standard';
export const TOVRIC_ENC_SOURCE_ID = 'tovric-enconly';

const UNAVAILABLE_DATA = 'UNAVAILABLE_DATA_FILL_LAYER';
const LAND = ['==', ['get', 'obj_type'], 'LNDARE'];

const WEATHER_MODES: RootMode[] = [
  ROOT_MODE.AUTO_ROUTE_WIND_OVERLAY,
  ROOT_MODE.ROUTE_WIND_OVERLAY,
  ROOT_MODE.WIND_OVERLAY,
  ROOT_MODE.ROUTE_SET_TO_FROM_WEATHER_OVERLAY,
];

interface Props {
  isWindOverlayEnabled?: boolean;
  rootMode?: RootMode;
  overlayType?: OverlayType;
  windOverlayTime?: number;
}

const useColorMode = (isDark: boolean) => {
  const [mode, setMode] = useState<string>(isDark ? DARK_MODE : LIGHT_MODE);
  useEffect(() => {
    let isCurrent = true;
    const update = async () => {
      const next = isDark ? DARK_MODE : await getBrightnessColorMode().catch(() => LIGHT_MODE);
      if (isCurrent) {
        setMode(next);
      }
    };
    update();
    return () => {
      isCurrent = false;
    };
  }, [isDark]);
  return mode;
};

const hatched = { fillPattern: 'unpurchasedpattern' };

/** What every map adds to the chart: the rows of all other layers, the weather, and where there is no chart. */
export const OrvaneMapStyleAdapter = memo(function OrvaneMapStyleAdapter({
  isWindOverlayEnabled = false,
  rootMode,
  overlayType,
  windOverlayTime,
}: Props) {
  const colorMode = useColorMode(useGorlinTheme().theme.dark);
  const isEncOnly = useSelector(getEncOnly);
  const isWeatherShown = isWindOverlayEnabled || (rootMode !== undefined && WEATHER_MODES.includes(rootMode));
  const isLandHidden = overlayType !== undefined && isOnlyOnWater(overlayType);
  const landStyle = useMemo(
    () => ({
      fillColor: isLandHidden ? getColor('LAND_WEATHER_WATER', colorMode) : 'rgba(0,0,0,0.15)',
      visibility: isWeatherShown ? 'visible' : 'none',
    }),
    [isLandHidden, colorMode, isWeatherShown],
  );

  return (
    <>
      <Rows rows={ROW_NAMES} />
      <StyleSource id={isEncOnly ? TOVRIC_ENC_SOURCE_ID : TOVRIC_SOURCE_ID}>
        <MapLayer
          id="LNDARE_WEATHER_OVERLAY"
          type="fill"
          sourceLayerID="BASE_AREAS"
          filter={LAND}
          aboveLayerID={DSHARE}
          style={landStyle}
        />
      </StyleSource>
      <InRow row="uncharted">
        <ShapeSource id="UNAVAILABLE_DATA_SOURCE" shape={getUnavailablePoleAreasFeatureCollection()}>
          <MapLayer id={UNAVAILABLE_DATA} type="fill" style={hatched} />
        </ShapeSource>
      </InRow>
      {windOverlayTime === undefined ? null : (
        <WeatherOverlaySource showWindOverlay={isWeatherShown} windOverlayTime={windOverlayTime} />
      )}
    </>
  );
});

/** What the main map adds to the chart; other maps show no weather. */
export const MapStyleAdapter = memo(function MapStyleAdapter() {
  return (
    <OrvaneMapStyleAdapter
      rootMode={useSelector(getMapOverlayRootMode)}
      isWindOverlayEnabled={useSelector(getIsWindOverlayEnabled)}
      overlayType={useSelector(getOverlayType)}
      windOverlayTime={useSelector(getWindOverlayTime)}
    />
  );
});
