/*
 * Holds the push part of the store: the token registered for this phone, the permission, the
 * switch for local notifications and the list of delivered ones. The thunks for registration and
 * settings dispatch the actions, the reducer applies them, and the selectors combine the fields
 * into answers such as whether remote notifications are on. Remote ones have no switch of their
 * own: they count as on while permission and token are both there. A sign-out clears the token,
 * the loading flag and the list, but keeps permission and local switch, which belong to the phone.
 */
import { createAction, createReducer } from '@reduxjs/toolkit';
import { logoutSuccess } from '@/core/session/authActions';
import type { RootState } from '@/core/store/types';
import type { DeliveredNotification } from '@/platform/notifications/notifications';

export const PUSH_NOTIFICATIONS_TYPES = {
  SET_FCM_TOKEN: 'PUSH_NOTIFICATIONS/SET_FCM_TOKEN',
  ADD_FCM_NOTIFICATION: 'PUSH_NOTIFICATIONS/ADD_FCM_NOTIFICATION',
  SET_FCM_TOKEN_REQUEST: 'PUSH_NOTIFICATIONS/SET_FCM_TOKEN_REQUEST',
  PERMISSION_GRANTED: 'PUSH_NOTIFICATIONS/PERMISSION_GRANTED',
  PERMISSION_DECLINED: 'PUSH_NOTIFICATIONS/PERMISSION_DECLINED',
  CLEAR_NOTIFICATIONS: 'PUSH_NOTIFICATIONS/CLEAR_NOTIFICATIONS',
  ENABLE_LOCAL_NOTIFICATIONS: 'PUSH_NOTIFICATIONS/ENABLE_LOCAL_NOTIFICATIONS',
  SET_ALL_NOTIFICATIONS_DISABLED: 'PUSH_NOTIFICATIONS/SET_ALL_NOTIFICATIONS_DISABLED',
} as const;
const types = PUSH_NOTIFICATIONS_TYPES;

/**
 * Called without a token it forgets the present one, as after a withdrawal.
 */
export const FCMSetToken = createAction(types.SET_FCM_TOKEN, (token?: string) => ({ payload: { token } }));
export const FCMAddNotification = createAction(
  types.ADD_FCM_NOTIFICATION,
  (notification: DeliveredNotification) => ({ payload: { notification } }),
);
export const FCMSetTokenRequestLoading = createAction(types.SET_FCM_TOKEN_REQUEST, (loading: boolean) => ({
  payload: { loading },
}));
export const FCMPermissionGranted = createAction(types.PERMISSION_GRANTED);
export const FCMPermissionDeclined = createAction(types.PERMISSION_DECLINED);
export const FCMClearNotifications = createAction(types.CLEAR_NOTIFICATIONS);
export const EnableLocalNotifications = createAction(
  types.ENABLE_LOCAL_NOTIFICATIONS,
  (enabled: boolean) => ({
    payload: { enabled },
  }),
);
export const setAllNotificationsDisabled = createAction(
  types.SET_ALL_NOTIFICATIONS_DISABLED,
  (disabled: boolean) => ({ payload: { disabled } }),
);

interface PushNotificationsState {
  /** Under which the account service knows this phone. */
  token?: string;
  /** Delivered and not yet handled, oldest first. */
  notifications: DeliveredNotification[];
  /**
   * Tells "not asked yet" from "refused", since permissionGranted is false in both.
   */
  permissionRequested: boolean;
  permissionGranted: boolean;
  localNotificationsEnabled: boolean;
  /** The token is being registered or withdrawn. */
  loading: boolean;
  /**
   * Stored, not derived from the other fields, so whoever changes those has to keep it in step.
   */
  allNotificationsDisabled: boolean;
}

/**
 * allNotificationsDisabled starts as false although neither kind is on yet.
 */
const initialState: PushNotificationsState = {
  notifications: [],
  permissionRequested: false,
  permissionGranted: false,
  localNotificationsEnabled: false,
  loading: false,
  allNotificationsDisabled: false,
};

export const pushNotificationsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(FCMSetToken, (state, { payload: { token } }) => {
      state.token = token;
      state.loading = false;
      // Without a token and with local ones off this becomes true; a token, or local ones being
      // on, makes it false. EnableLocalNotifications does no such reckoning, which is why the
      // settings dispatch setAllNotificationsDisabled themselves.
      state.allNotificationsDisabled = !token && !state.localNotificationsEnabled;
    })
    .addCase(FCMAddNotification, (state, { payload }) => {
      // Redux Toolkit hands the reducer a draft, so pushing here doesn't change the old state.
      state.notifications.push(payload.notification);
    })
    .addCase(FCMSetTokenRequestLoading, (state, { payload }) => {
      state.loading = payload.loading;
    })
    .addCase(FCMPermissionGranted, (state) => {
      state.permissionRequested = true;
      state.permissionGranted = true;
    })
    .addCase(FCMPermissionDeclined, (state) => {
      // Also reached when registering the phone fails, so it doesn't prove that the user refused.
      state.permissionRequested = true;
      state.permissionGranted = false;
    })
    .addCase(FCMClearNotifications, (state) => {
      state.notifications = [];
    })
    .addCase(EnableLocalNotifications, (state, { payload }) => {
      state.localNotificationsEnabled = payload.enabled;
    })
    .addCase(setAllNotificationsDisabled, (state, { payload }) => {
      state.allNotificationsDisabled = payload.disabled;
    })
    // The next user's registration begins anew, also where this one's could not be withdrawn.
    .addCase(logoutSuccess, (state) => ({ ...state, token: undefined, loading: false, notifications: [] }));
});

export const getIsFCMPermissionRequested = (state: RootState) => state.pushNotifications.permissionRequested;
export const getIsFCMPermissionGranted = (state: RootState) => state.pushNotifications.permissionGranted;
export const getFCMToken = (state: RootState) => state.pushNotifications.token;
export const getFCMTokenIsLoading = (state: RootState) => state.pushNotifications.loading;
export const getAreLocalNotificationsEnabled = (state: RootState) =>
  state.pushNotifications.localNotificationsEnabled;
/**
 * A token may stay noted after the permission is withdrawn in the system's settings; both are
 * needed to count as on.
 */
export const getAreRemoteNotificationsEnabled = (state: RootState) =>
  getIsFCMPermissionGranted(state) && Boolean(getFCMToken(state));
export const getAreNotificationsEnabled = (state: RootState) =>
  getAreLocalNotificationsEnabled(state) || getAreRemoteNotificationsEnabled(state);
export const getAllNotificationsDisabled = (state: RootState) =>
  state.pushNotifications.allNotificationsDisabled;
