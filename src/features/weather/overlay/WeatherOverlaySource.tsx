import { memo, useEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { DSHARE } from '@/chart/mapConstants';
import { MapLayer, RasterSource } from '@/chart/view/parts';
import { URLS } from '@/core/config';
import { useAppDispatch } from '@/core/store/hooks';
import {
  type ForecastRun,
  getWeatherOverlayTimings,
  nameOfRun,
  shouldShowNoDataWarning,
  showWeatherOverlayByTiming,
  WEATHER_OVERLAY,
} from './forecastSteps';
import { WindArrowsSource } from './WindArrowsSource';
import {
  getIsNoDataWarningEnabled,
  getOverlayType,
  getShouldShowWindArrows,
  toggleNoDataWarning,
} from './weatherOverlayState';

const layerOf = (hour: number) => `RasterWindLayer${hour}`;

interface StepProps {
  hour: number;
  /** Of the pictures, up to the hour. */
  address: string;
  isVisible: boolean;
}

const SHOWN = { rasterOpacity: 1 };
const HIDDEN = { rasterOpacity: 0 };

/** One step of the forecast. It stays loaded, so that nothing flashes when its hour comes. */
const Step = memo(function Step({ hour, address, isVisible }: StepProps) {
  const place =
    hour === 0
      ? { belowLayerID: DSHARE }
      : { aboveLayerID: layerOf(hour - WEATHER_OVERLAY.WEATHER_FORECAST_HOUR_STEP) };
  return (
    <RasterSource
      id={`raster${hour}`}
      tileUrlTemplates={[`${address}${hour}/{z}/{x}/{y}.png`]}
      tileSize={256}
      maxZoomLevel={2}
    >
      <MapLayer id={layerOf(hour)} type="raster" {...place} style={isVisible ? SHOWN : HIDDEN} />
    </RasterSource>
  );
});

interface Props {
  showWindOverlay: boolean;
  windOverlayTime: number;
}

/** The weather on the chart, hour by hour. */
export const WeatherOverlaySource = ({ showWindOverlay, windOverlayTime }: Props) => {
  const dispatch = useAppDispatch();
  const type = useSelector(getOverlayType);
  const hasArrows = useSelector(getShouldShowWindArrows);
  const isWarningShown = useSelector(getIsNoDataWarningEnabled);
  // The newest forecast at the moment when the weather was switched on or off.
  const [{ run, wasShown }, setRun] = useState((): { run: ForecastRun; wasShown: boolean } => ({
    run: getWeatherOverlayTimings(),
    wasShown: showWindOverlay,
  }));
  if (wasShown !== showWindOverlay) {
    setRun({ run: getWeatherOverlayTimings(), wasShown: showWindOverlay });
  }

  const isBeyond = shouldShowNoDataWarning(run.timings, windOverlayTime);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever closes the warning has read it
  useEffect(() => {
    if (isBeyond !== isWarningShown) {
      dispatch(toggleNoDataWarning(isBeyond));
    }
  }, [dispatch, isBeyond, windOverlayTime]);

  if (!showWindOverlay) {
    return null;
  }
  const address = `${URLS.WEATHER_OVERLAY_SERVICE_URL}/${nameOfRun(run)}/${type}`;
  return (
    <>
      {windOverlayTime !== 0 && hasArrows ? <WindArrowsSource {...run} /> : null}
      {run.timings.map(({ time, timeIndex }, place) => (
        <Step
          key={`${address}${timeIndex}`}
          hour={timeIndex}
          address={address}
          isVisible={showWeatherOverlayByTiming(windOverlayTime, time, place, true)}
        />
      ))}
    </>
  );
};
