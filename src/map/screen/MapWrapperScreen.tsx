import { useIsFocused } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';
import { geolocateSuccess } from '@/chart/camera/mapState';
import { toldInRun } from '@/chart/hints/seenHints';
import {
  getMapOverlayActivity,
  getMapOverlayRootMode,
  getOverlayMode,
  mapHasGone,
  setInitialized,
} from '@/chart/modes/overlayState';
import { ACTIVITY, ROOT_MODE } from '@/chart/modes/rootModes';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { mapIsReady } from '@/chart/view/mapIsReady';
import { isBrandedApp } from '@/core/config/edition';
import { setNavigationStackComplete } from '@/core/links/deepLinking';
import { getIsSoftwareUpdatesAutoCheckEnabled } from '@/core/remoteFlags/remoteFlags';
import { getRussianChartMessageDisplayed, getUserId } from '@/core/session/accountSelectors';
import { nextLoginComplete } from '@/core/session/loginComplete';
import { InitialMessages } from '@/core/settings/userSettings';
import { setInitialMessageDisplayed, updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import { triggerDownloadQZRDocumentation } from '@/devices/help/documents/documentationState';
import { qzrIsRegistered } from '@/devices/registry/registrySelectors';
import { getIfProductIsExpired } from '@/devices/updates/manifestState';
import { productsUpdateManifest } from '@/devices/updates/updateManifest';
import { validateVersionAndUpdateOfflinePacks } from '@/features/offlineCharts/chartVersion';
import { platform } from '@/platform';
import { getModalType, showModal, wasViewedBottomsheetModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { OrvaneMapWrapper } from './OrvaneMapWrapper';
import { findOverlayStep } from './overlaySteps';

/** In milliseconds: the menu is introduced before anybody presses it, and the user has some time with the chart. */
const TIME_TO_INTRODUCE_MENU = 300;
const TIME_TO_DISPLAY_INITIAL_MESSAGES = 2000;

const homeMenu = {
  delay: TIME_TO_INTRODUCE_MENU,
  modal: ModalType.Bottomsheet,
  note: () => updateUserSettings({ bottomsheetModalViewed: true }),
};
const whatChartsLack = {
  delay: TIME_TO_DISPLAY_INITIAL_MESSAGES,
  modal: ModalType.RussianChartsDisclaimer,
  note: () => setInitialMessageDisplayed(InitialMessages.RussianCharts),
};
type Message = typeof homeMenu | typeof whatChartsLack;

/** The cloud may refuse to note that somebody was told. */
const toldTo = (state: RootState, { modal }: Message) => `${getUserId(state)} ${modal}`;

/** What each user is told once, one after the other. */
const getNextMessage = (state: RootState) => {
  const isDue = (message: Message, wasNoted: boolean) =>
    !wasNoted && !toldInRun().has(toldTo(state, message));
  if (isDue(homeMenu, wasViewedBottomsheetModal(state)) && getMapOverlayActivity(state) === ACTIVITY.HOME) {
    return homeMenu;
  }
  return isDue(whatChartsLack, getRussianChartMessageDisplayed(state)) ? whatChartsLack : undefined;
};

const tell =
  (message: Message): AppThunk =>
  (dispatch, getState) => {
    toldInRun().add(toldTo(getState(), message));
    dispatch(message.note());
    dispatch(showModal(message.modal));
  };

/** The first screen of whoever is signed in. */
const MapWrapperScreen = () => {
  const dispatch = useAppDispatch();
  const message = useSelector(getNextMessage);

  const isInFront = useIsFocused();
  const hasStepBack = useSelector((state: RootState) => findOverlayStep(getOverlayMode(state)) !== undefined);
  useEffect(
    () => (isInFront && hasStepBack ? platform().backButton.claim() : undefined),
    [isInFront, hasStepBack],
  );

  useEffect(() => {
    if (isBrandedApp() && qzrIsRegistered(store().getState())) {
      dispatch(triggerDownloadQZRDocumentation());
    }
    // What a link has opened already is not left for the boat.
    dispatch(geolocateSuccess(true, !getSelectedItem(store().getState())));
    dispatch(validateVersionAndUpdateOfflinePacks());
    return () => void dispatch(mapHasGone());
  }, [dispatch]);

  useEffect(() => {
    const state = store().getState();
    if (isInFront && getIsSoftwareUpdatesAutoCheckEnabled(state) && getIfProductIsExpired(state)) {
      dispatch(productsUpdateManifest());
    }
  }, [dispatch, isInFront]);

  // A newcomer is still in the onboarding, which opens above the map, or may be typing the name of a place: a modal
  // would take the keyboard, and the place of another one.
  const isUndisturbed = useSelector(getModalType) === null && isInFront;
  const isAtRest = useSelector(getMapOverlayRootMode) === ROOT_MODE.ACTIVITY && isUndisturbed;
  useEffect(() => {
    if (!message || !isAtRest) return;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    Promise.all([mapIsReady(), nextLoginComplete()]).then(() => {
      if (isGone) return;
      timer = setTimeout(() => dispatch(tell(message)), message.delay);
    });
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }, [dispatch, message, isAtRest]);

  const onDidFinishLoadingMap = useCallback(() => {
    platform().splash.hide();
    dispatch(setNavigationStackComplete());
    dispatch(setInitialized());
  }, [dispatch]);

  return <OrvaneMapWrapper onDidFinishLoadingMap={onDidFinishLoadingMap} />;
};
export default MapWrapperScreen;
