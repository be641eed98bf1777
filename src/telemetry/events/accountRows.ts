import type { UnknownAction } from '@reduxjs/toolkit';
import { applyFilters } from '@/content/items/filtering/filteringState';
import { isLandscapeOrientation, setScreenOrientation } from '@/core/deviceState/screen';
import { setDeepLinkingParams } from '@/core/links/deepLinking';
import { linkRouteType } from '@/core/links/linkRouteType';
import { getMayNameUser } from '@/core/session/accountSelectors';
import { quarnLoginFailure } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import { MfdModelId } from '@/devices/device/models';
import type { RegisteredDevice } from '@/devices/device/registeredDevice';
import { documentsOfDevice, getFileName, modelIdOf } from '@/devices/help/documents/deviceDocuments';
import { getAllDevices } from '@/devices/registry/registrySelectors';
import { isRecord } from '@/platform/isRecord';
import { contentDashboardFAQViewed, contentDashboardVideoPlayed } from '@/settings/help/helpEvents';
import { postAdvanceCustomerSupportFormSuccess } from '@/settings/support/supportActions';
import { EVENTS } from './eventNames';
import { type EventMapEntry, type EventParams, getPayload } from './eventRow';
import { copied, having, row, screenRow } from './rows';
import { PARAMS, REDUX_ACTIONS, REDUX_KEYS, REDUX_VALUES } from './vocabulary';

/** What devices the user has, and which documents there are for each. */
export const prepareContentDashboardEventPayload = (devices: readonly RegisteredDevice[]): EventParams => ({
  devices: devices.map((device) => MfdModelId[modelIdOf(device) ?? -1] ?? device.properties.type),
  documents: devices.map((device) =>
    Object.fromEntries(
      documentsOfDevice(device).flatMap(([kind, link]) => (link ? [[kind, getFileName(link)]] : [])),
    ),
  ),
});

const devicesAndDocuments = (_action: UnknownAction, state: RootState) =>
  prepareContentDashboardEventPayload(getAllDevices(state));

const { LOCAL, FACEBOOK } = PARAMS.PROVIDER;

const sharedItemType = (action: UnknownAction): EventParams => {
  const { response } = getPayload(action);
  return { item_type: isRecord(response) ? response.object_type : undefined };
};

const linkRows = (
  [
    [linkRouteType.NEW_PLACE_SHARING, EVENTS.SHARES.SHARE_NEW_PLACE_OPENED],
    [linkRouteType.PUBLIC_PLACE_SHARING, EVENTS.SHARES.SHARE_PUBLIC_PLACE_OPENED],
  ] as const
).map(([linkType, event]) =>
  row(setDeepLinkingParams.type, event, undefined, {
    filter: (action) => {
      const link = setDeepLinkingParams.match(action) && action.payload.params?.linkParams;
      return isRecord(link) && link.linkType === linkType;
    },
  }),
);

/** Without consent nothing of who asks, where they are and what they write. Details of a chart hold a position too. */
const supportRequest = (action: UnknownAction, state: RootState): EventParams => {
  const request = getPayload(action);
  return getMayNameUser(state) ? request : { category: request.category };
};

/** The account, and the application itself. */
export const ACCOUNT_ROWS: readonly EventMapEntry[] = [
  screenRow(REDUX_VALUES.CONTENT_DASHBOARD_SCREEN, EVENTS.CONTENT_DASHBOARD.CD_VIEWED, devicesAndDocuments),
  screenRow(
    REDUX_VALUES.CONTENT_DOCUMENTATION_SCREEN,
    EVENTS.CONTENT_DASHBOARD.CD_DOCS_VIEWED,
    devicesAndDocuments,
  ),
  screenRow(REDUX_VALUES.CONTENT_VIDEOS_SCREEN, EVENTS.CONTENT_DASHBOARD.CD_VIDEOS_VIEWED),
  row(contentDashboardFAQViewed.type, EVENTS.CONTENT_DASHBOARD.CD_FAQ_VIEWED),
  row(
    contentDashboardVideoPlayed.type,
    EVENTS.CONTENT_DASHBOARD.CD_VIDEO_PLAYED,
    copied({ video_name: 'videoName' }),
  ),
  row(
    REDUX_ACTIONS.CHANGE_DOCUMENTATION_LINK,
    EVENTS.DOCUMENTATION.CHANGE_DOCUMENTATION_LINK,
    copied({ link: 'link' }),
  ),
  row(
    REDUX_ACTIONS.DOCUMENT_OPENED_ANALYTICS,
    EVENTS.DOCUMENTATION.DOCUMENT_OPENED,
    copied({ label: 'label' }),
  ),

  row(REDUX_ACTIONS.AUTH_FACEBOOK_SIGNUP_FAILURE, EVENTS.FUNNEL_ONBOARDING.STEP3_FAILED, {
    provider: FACEBOOK,
  }),
  row(REDUX_ACTIONS.AUTH_SIGNUP_FAILURE, EVENTS.FUNNEL_ONBOARDING.STEP3_FAILED, { provider: LOCAL }),
  row(REDUX_ACTIONS.AUTH_FACEBOOK_LOGIN_FAILURE, EVENTS.FUNNEL_LOGIN.STEP2_FAILED, { provider: FACEBOOK }),
  row(REDUX_ACTIONS.AUTH_LOGIN_FAILURE, EVENTS.FUNNEL_LOGIN.STEP2_FAILED, { provider: LOCAL }),
  row(REDUX_ACTIONS.AUTH_SIGNUP_SUCCESS, EVENTS.FUNNEL_ONBOARDING.STEP5, { provider: LOCAL }),
  row(REDUX_ACTIONS.AUTH_FACEBOOK_SIGNUP_SUCCESS, EVENTS.FUNNEL_ONBOARDING.STEP5, { provider: FACEBOOK }),
  row(REDUX_ACTIONS.GET_USER_DATA_SUCCESS, EVENTS.FUNNEL_ONBOARDING.STEP6),
  row(REDUX_ACTIONS.AUTH_LOGIN_SUCCESS, EVENTS.FUNNEL_LOGIN.STEP2, { provider: LOCAL }),
  row(REDUX_ACTIONS.AUTH_FACEBOOK_LOGIN_SUCCESS, EVENTS.FUNNEL_LOGIN.STEP2, { provider: FACEBOOK }),
  row(quarnLoginFailure.type, EVENTS.QUARN.LOGIN_ERROR, getPayload),

  screenRow(REDUX_VALUES.ONBOARDING_SCREEN, EVENTS.FUNNEL_ONBOARDING.ONBOARDING_ENTRY_VIEWED),
  row(REDUX_ACTIONS.ONBOARDING_STARTED, EVENTS.FUNNEL_ONBOARDING.ONBOARDING_STARTED),
  row(REDUX_ACTIONS.BRANDED_ONBOARDING_VIEWED, EVENTS.BRANDED_ONBOARDING.VIEWED),
  row(REDUX_ACTIONS.BRANDED_ONBOARDING_CONNECT_DEVICE, EVENTS.BRANDED_ONBOARDING.SUCCEEDED),
  row(REDUX_ACTIONS.BRANDED_ONBOARDING_NOT_NOW, EVENTS.BRANDED_ONBOARDING.NOT_NOW),
  row(REDUX_ACTIONS.BRANDED_ONBOARDING_DISMISS, EVENTS.BRANDED_ONBOARDING.DISMISSED),

  row(REDUX_ACTIONS.ACCEPTED_PUSH, EVENTS.PERMISSIONS.ACCEPTED_PUSH),
  row(REDUX_ACTIONS.DECLINED_PUSH, EVENTS.PERMISSIONS.DECLINED_PUSH),
  row(REDUX_ACTIONS.NPS_DIALOG_OPENED, EVENTS.NPS.NPS_DIALOG_OPENED),

  row(REDUX_ACTIONS.SHARE_ITEM_OPENED, EVENTS.SHARES.SHARE_ITEM_OPENED, sharedItemType),
  row(REDUX_ACTIONS.SHARE_ITEM_SAVED, EVENTS.SHARES.SHARE_ITEM_SAVED, sharedItemType),
  ...linkRows,

  row(
    REDUX_ACTIONS.POWER_SAVING_OPTION_CHANGED,
    EVENTS.POWER_SAVING_OPTION.POWER_SAVING_OPTION_CHANGED,
    getPayload,
  ),
  row(REDUX_ACTIONS.GPX_FILE_IMPORTED, EVENTS.GPX_IMPORT.FINISHED_IMPORT),
  row(REDUX_ACTIONS.SCREEN_ORIENATION, EVENTS.SCREEN.ORIENTATION_CHANGED, (action, state) => ({
    // The reports know it by this spelling.
    is_ladscape: setScreenOrientation.match(action) && isLandscapeOrientation(action.payload),
    is_tablet: state.screen.isTablet,
  })),
  row(
    REDUX_ACTIONS.SCREEN_SPLIT,
    EVENTS.SCREEN.SPLIT_SCREEN_ENTERED,
    { split_screen: true },
    { filterPayload: true },
  ),
  row(
    REDUX_ACTIONS.SCREEN_SPLIT,
    EVENTS.SCREEN.SPLIT_SCREEN_EXITED,
    { split_screen: false },
    { filterPayload: false },
  ),

  row(
    REDUX_ACTIONS.POST_CUSTOMER_SUPPORT_MESSAGE_SUCCESS,
    EVENTS.CUSTOMER_SUPPORT.POST_MESSAGE_SUCCESS,
    supportRequest,
  ),
  row(
    postAdvanceCustomerSupportFormSuccess.type,
    EVENTS.CUSTOMER_SUPPORT.POST_MESSAGE_SUCCESS,
    supportRequest,
  ),

  row(
    REDUX_ACTIONS.DATA_MANAGEMENT_MODE_OPENED,
    EVENTS.DATA_MANAGEMENT.MANAGE_MODE_VIEWED,
    copied({ data_type: 'filterEntity' }),
    having(REDUX_KEYS.IS_ENABLED, true),
  ),
  row(REDUX_ACTIONS.DATA_MANAGEMENT_FILTER_APPLIED, EVENTS.DATA_MANAGEMENT.FILTER_APPLIED, (action) => {
    const last = applyFilters.match(action) ? action.payload.filters.at(-1) : undefined;
    return { data_type: getPayload(action).filterEntity, ...(last && { filter_applied: last.option }) };
  }),
  row(
    REDUX_ACTIONS.DATA_MANAGEMENT_MANAGE_ITEMS,
    EVENTS.DATA_MANAGEMENT.EDIT_APPLIED,
    copied({ edit_applied: 'actionKey' }),
  ),
];
