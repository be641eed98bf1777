import { isAction } from '@reduxjs/toolkit';
import { ORVANE_MAP_SELECTION_ZOOM } from '@/chart/mapConstants';
import { selectNewItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { getIsChartFree, leavePages, leaveWorks } from '@/chart/modes/works';
import { getSelectedItem } from '@/chart/selection/selectionSelectors';
import { getShareDetails } from '@/content/items/shares/shareDetails';
import { selectPublicPlaceById } from '@/content/publicPlaces/selectPublicPlace';
import {
  clearDeepLinkParams,
  type DeepLinkParams,
  getDeepLinkingParams,
  getDeepLinkingScreen,
  getIsStackCompleted,
  navigationStackComplete,
  setDeepLinkingParams,
} from '@/core/links/deepLinking';
import { navigationUtils, type RouteRecord } from '@/core/navigation/navigationUtils';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import type { AppMiddleware, AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';

const MAP = 'MapWrapperScreen';

/** Steps that are empty without the one before them: a link to one leads to where its way begins. */
const BEGINNINGS: Partial<Record<string, string>> = {
  TelvarChartSettingsCategoriesScreen: 'TelvarChartSettingsRootCategoriesScreen',
  MfdConnectionFailureScreen: 'MyDevicesScreen',
  TrollingMotorUpdateTransferringScreen: 'MyDevicesScreen',
  TrollingMotorUpdateFinishTransferScreen: 'MyDevicesScreen',
};

/** Anybody can write a link, so its numbers may be none, or lie outside the world. */
const positionOf = ({ lng, lat }: DeepLinkParams): Position | undefined => {
  const [longitude, latitude] = [lng, lat].map((text) => (String(text).trim() ? Number(text) : Number.NaN));
  return longitude !== undefined &&
    latitude !== undefined &&
    Math.abs(longitude) <= 180 &&
    Math.abs(latitude) <= 90
    ? [longitude, latitude]
    : undefined;
};

/** What a link points at on the chart, which shows it once it is there. */
const pointedAt = (params: DeepLinkParams): AppThunk<unknown> | undefined => {
  const { lng, lat, placeId } = params;
  if (lng && lat) {
    const position = positionOf(params);
    return (
      position &&
      leaveWorks(
        selectNewItemAndResetBottomSheet(t('pinned_location'), position, ORVANE_MAP_SELECTION_ZOOM, true),
      )
    );
  }
  return typeof placeId === 'string' ? selectPublicPlaceById(placeId) : undefined;
};

/** The same, for somebody else's item, which only the user's account can ask for. */
const sharedWith = ({ responseId, responseSecret }: DeepLinkParams): AppThunk<unknown> | undefined => {
  if (typeof responseId !== 'string' || typeof responseSecret !== 'string') {
    return undefined;
  }
  return (dispatch, getState) => {
    const selected = getSelectedItem(getState());
    const isShown = selected && 'responseSecret' in selected && selected.responseSecret === responseSecret;
    dispatch<unknown>(isShown ? leaveWorks(() => {}) : getShareDetails(responseId, responseSecret));
  };
};

/** Opens the pending link's screen, or what it shows on the chart. The link is gone before anything moves. */
export const triggerDeepLinkNavigation =
  ({ name, params }: RouteRecord & { params: DeepLinkParams }): AppThunk =>
  (dispatch, getState) => {
    dispatch(clearDeepLinkParams());
    const shown = name === MAP ? (pointedAt(params) ?? sharedWith(params)) : undefined;
    if (shown) {
      if (getIsChartFree(getState())) {
        // At once: what is to be seen there may take long to come.
        navigationUtils.navigate(MAP);
      }
      dispatch(shown);
      return;
    }
    const screen = BEGINNINGS[name] ?? name;
    const open = () => {
      if (params.resetStack) {
        navigationUtils.reset([{ name, params }]);
      } else {
        navigationUtils.navigate(screen, params);
      }
    };
    if (params.resetStack || navigationUtils.isScreenInStack(screen)) {
      leavePages(open);
    } else {
      open();
    }
  };

const isOpening = (action: unknown) =>
  isAction(action) && (navigationStackComplete.match(action) || setDeepLinkingParams.match(action));

/** It asks for the user's consent, so nothing may close it. At its end it says that the screens stand. */
const isOnboarding = () => navigationUtils.isScreenInStack('OnboardingScreen');

/** Opens the pending link as soon as the first screens stand and, where it needs that, somebody is signed in. */
export const deepLinkNavigationMiddleware: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    if (!isOpening(action)) {
      return result;
    }
    const name = getDeepLinkingScreen(getState());
    if (name && getIsStackCompleted(getState()) && !isOnboarding()) {
      const params = getDeepLinkingParams(getState()) ?? {};
      const shown = name === MAP ? pointedAt(params) : undefined;
      if (getIsLoggedIn(getState()) || !params.requiresLogIn) {
        dispatch(triggerDeepLinkNavigation({ name, params }));
      } else if (shown) {
        dispatch(shown);
      }
    }
    return result;
  };
