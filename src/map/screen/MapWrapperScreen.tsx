import { useIsFocused } from '@react-navigation/native';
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

  const isInFront = useIsFocused();

  useEffect(() => {
    dispatch(geolocateSuccess(true));
  }, [dispatch]);

  // A newcomer is still in the onboarding, which opens above the map.
  useEffect(() => {
    if (wasTold || !isInFront) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    mapIsReady().then(() => {
      if (isGone) return;
      timer = setTimeout(() => {
        dispatch(setInitialMessageDisplayed(InitialMessages.RussianCharts));
        dispatch(showModal(ModalType.RussianChartsDisclaimer));
      }, TIME_TO_DISPLAY_INITIAL_MESSAGES);
    });
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, [dispatch, wasTold, isInFront]);

  const onDidFinishLoadingMap = useCallback(() => {
    platform().splash.hide();
    dispatch(setNavigationStackComplete());
  }, [dispatch]);

  return <OrvaneMapWrapper onDidFinishLoadingMap={onDidFinishLoadingMap} />;
};
export default MapWrapperScreen;
