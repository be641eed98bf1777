import { TELVAR_DEFAULT_PORT } from '@/chart/engine/constants';
import { responseCodeOf, TelvarCustomError, TelvarErrorCodes } from '@/chart/engine/telvarErrors';
import { getExportChartsTo, setExportChartsTo } from '@/chart/engine/telvarState';
import { APP_NAME } from '@/core/config/edition';
import type { AppThunk } from '@/core/store/types';
import { getMfdMonitorDetectedZorvik } from '@/devices/network/devicesMonitorState';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { exportAreasWarningModal, noChartPlotterModal } from './notices';
import { changePacks } from './offlinePacks';

/** Nothing when the user chooses none. */
const chooseChartplotter = (): AppThunk<Promise<string>> => (dispatch, getState) => {
  const [first, ...others] = getMfdMonitorDetectedZorvik(getState());
  return first && others.length === 0
    ? Promise.resolve(first.IP)
    : new Promise((resolve) => {
        dispatch(showModal(ModalType.ChartPlotterSelector, undefined, { onAction: resolve }));
      });
};

const startExport = (): AppThunk<Promise<void>> => (dispatch, getState) =>
  dispatch(
    changePacks(async (service) => {
      const chartplotter = getExportChartsTo(getState());
      if (chartplotter) await service.exportStart(chartplotter);
    }),
  );

/** Copies the areas to a chartplotter on the network, as far as they fit on its cards. */
export const exportAreas = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (getMfdMonitorDetectedZorvik(getState()).length === 0) {
    dispatch(noChartPlotterModal());
    return;
  }
  const ip = await dispatch(chooseChartplotter());
  const unit = getMfdMonitorDetectedZorvik(getState()).find(({ IP }) => IP === ip);
  if (!unit) {
    return;
  }
  const chartplotter = { ip: unit.IP, port: TELVAR_DEFAULT_PORT };
  dispatch(setExportChartsTo(chartplotter));
  await dispatch(
    changePacks(async (service) => {
      const exported = await service.checkExportStatus(chartplotter, unit.Name, APP_NAME).catch((failure) => {
        // Its engine doesn't answer before it knows the time.
        throw responseCodeOf(failure) === 502
          ? new TelvarCustomError(TelvarErrorCodes.TIMEZONE_NOT_SYNCHED, failure)
          : failure;
      });
      if (exported.length > 0) {
        dispatch(exportAreasWarningModal(startExport));
      }
    }),
  );
};
