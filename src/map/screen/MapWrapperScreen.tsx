import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { getRussianChartMessageDisplayed } from '@/account/accountSelectors';
import { setInitialMessageDisplayed } from '@/account/userSettingsChange';
import { setNavigationStackComplete } from '@/app/incomingLinks/deepLinking';
import { InitialMessages } from '@/app/settings/userSettings';
import { useAppDispatch } from '@/app/store/hooks';
import { platform } from '@/platform';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { geolocateSuccess } from '../model/mapState';
import { mapIsReady } from '../view/mapIsReady';
import { OrvaneMapWrapper } from './OrvaneMapWrapper';

/** Milliseconds that the user has with the chart before it has something to say. */
const TIME_TO_DISPLAY_INITIAL_MESSAGES = 2000;

/** The first screen of whoever is signed in. */
const MapWrapperScreen = () => {
  const dispatch = useAppDispatch();
  const wasTold = useSelector(getRussianChartMessageDisplayed);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once, by what held when the screen opened
  useEffect(() => {
    dispatch(geolocateSuccess(true));
    if (!wasTold) {
      mapIsReady().then(() =>
        setTimeout(() => {
          dispatch(setInitialMessageDisplayed(InitialMessages.RussianCharts));
          dispatch(showModal(ModalType.RussianChartsDisclaimer));
        }, TIME_TO_DISPLAY_INITIAL_MESSAGES),
      );
    }
  }, []);

  const onDidFinishLoadingMap = useCallback(() => {
    platform().splash.hide();
    dispatch(setNavigationStackComplete());
  }, [dispatch]);

  return <OrvaneMapWrapper onDidFinishLoadingMap={onDidFinishLoadingMap} />;
};
export default MapWrapperScreen;
