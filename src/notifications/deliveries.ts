/*
 * Turns delivered notifications into screens, chart selections and stored state.
 * receiveNotification takes one in: it runs the action listed for a pressed id, opens a received
 * track, and appends the notification to the list in the push state. manageRemoteNotifications
 * works from the message's code instead: a press leads through showForecast to the home harbour or
 * a route, after which the list is emptied and the event reported. Chart changes go through
 * leaveWorks as a callback, so they run when it calls them and not at the dispatch itself.
 */
import type { Action } from '@reduxjs/toolkit';
import { setSelectionCamera } from '@/chart/camera/cameraActions';
import {
  startGoodWeatherHHHintsGuide,
  startRuroHintsGuide,
  startTrafficHintsGuide,
  startWaypointsHintsGuide,
  startWeatherOverlayHintsGuide,
  startWindOverlayTimelineHintsGuide,
} from '@/chart/hints/hintsBundleState';
import { selectItemAndResetBottomSheet } from '@/chart/modes/overlayActions';
import { setMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import { leaveWorks } from '@/chart/modes/works';
import { toSelectedItem } from '@/chart/selection/selectedItem';
import { selectItemSuccess } from '@/chart/selection/selectionActions';
import { getHomeHarborIsSet } from '@/content/places/homeHarbor/homeHarbor';
import { getRouteById } from '@/content/routes/routesState';
import { openReceivedTrackByNotification } from '@/content/tracks/tracksActions';
import { PLACE_TYPES } from '@/core/items/itemTypes';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';
import { segmentTrack } from '@/core/telemetry/reports';
import { onReadyToInstallPressed, onUpdatesFoundPressed } from '@/devices/updates/notices';
import { UPDATE_NOTIFICATIONS } from '@/devices/updates/notificationEvents';
import type { DeliveredNotification } from '@/platform/notifications/notifications';
import { LOCAL_NOTIFICATION_TYPES, REMOTE_NOTIFICATION_TYPES } from './notificationCatalogue';
import { FCMAddNotification, FCMClearNotifications } from './push/pushNotificationsState';

const Tip = LOCAL_NOTIFICATION_TYPES;

/** It explains something on the chart. */
const tour =
  (begin: () => Action): (() => AppThunk) =>
  () =>
    leaveWorks((dispatch) => dispatch(begin()));

/** What a press on one of ours leads to, by its number. Those that aren't here only bring the application up. */
const PRESSED: Partial<Record<string, (data: DeliveredNotification['data']) => AppThunk>> = {
  [Tip.WEATHER_OVERLAY]: tour(startWeatherOverlayHintsGuide),
  [Tip.WAYPOINTS]: tour(startWaypointsHintsGuide),
  [Tip.RURO]: tour(startRuroHintsGuide),
  [Tip.TRAFFIC]: tour(startTrafficHintsGuide),
  // The outer function takes the notification's data, unused here, and the inner one is the thunk,
  // so the screen opens at the dispatch and not at the lookup.
  [Tip.TAILORED_WEATHER]: () => () => navigationUtils.navigate('WeatherPreferencesScreen'),
  [UPDATE_NOTIFICATIONS.readyToInstall]: onReadyToInstallPressed,
  [UPDATE_NOTIFICATIONS.found]: onUpdatesFoundPressed,
  [UPDATE_NOTIFICATIONS.downloaded]: () => () => navigationUtils.navigate('ZorvikUpdaterScreen'),
};

/** Takes in a notification that was pressed, or has only come. */
export const receiveNotification =
  (notification: DeliveredNotification): AppThunk =>
  (dispatch) => {
    const { id, data, userInteraction } = notification;
    // Number keys of an object are strings in JavaScript, so the id "5" finds the entry of
    // TAILORED_WEATHER. Without a press, or with an id that isn't listed, this is falsy and
    // nothing is dispatched.
    const press = userInteraction && PRESSED[id];
    if (press) {
      dispatch(press(data));
    }
    const trackId = data.track_id;
    // The track is handed on whether or not there was a press; userInteraction goes along to tell
    // the two apart. The data are loosely typed, hence the check for a string.
    if (data.code === REMOTE_NOTIFICATION_TYPES.TRACK_GPX_READY && typeof trackId === 'string') {
      dispatch(openReceivedTrackByNotification(trackId, userInteraction));
    }
    dispatch(FCMAddNotification(notification));
  };

/**
 * Does nothing where no home harbour is set, and then next isn't called either: no hints start and
 * no weather screen opens.
 */
const showHomeHarbor =
  (next: () => void): AppThunk =>
  (dispatch, getState) => {
    const harbor = getHomeHarborIsSet(getState());
    if (harbor) {
      const show = () => {
        dispatch(selectItemSuccess(toSelectedItem({ ...harbor, item_type: PLACE_TYPES.HOME_HARBOR })));
        // This action is given no item, so the selection has to come before it.
        dispatch(setSelectionCamera());
        next();
      };
      dispatch(leaveWorks(show));
    }
  };

const showWeatherOfRoute =
  (id: string): AppThunk =>
  (dispatch, getState) => {
    // An id that finds no route ends here without a word to the user.
    const route = getRouteById(getState(), id);
    if (route) {
      const show = () => {
        dispatch(selectItemAndResetBottomSheet(toSelectedItem(route)));
        dispatch(setSelectionCamera());
        dispatch(setMapOverlayRootMode(ROOT_MODE.WIND_OVERLAY));
        dispatch(startWindOverlayTimelineHintsGuide());
      };
      dispatch(leaveWorks(show));
    }
  };

const showForecast =
  ({ code, routeId }: DeliveredNotification['data']): AppThunk =>
  (dispatch) => {
    if (code === REMOTE_NOTIFICATION_TYPES.GOOD_WEATHER_HH) {
      dispatch(showHomeHarbor(() => dispatch(startGoodWeatherHHHintsGuide())));
    } else if (code === REMOTE_NOTIFICATION_TYPES.STORM_WARNING_HH) {
      dispatch(showHomeHarbor(() => navigationUtils.navigate('WeatherScreen')));
    } else if (code === REMOTE_NOTIFICATION_TYPES.WEATHER_CHANGE_4ROUTE && typeof routeId === 'string') {
      dispatch(showWeatherOfRoute(routeId));
    }
  };

/** Shows what a message from afar is about to whoever pressed it, and notes that it came. */
export const manageRemoteNotifications =
  ({ userInteraction, data, message }: DeliveredNotification): AppThunk =>
  (dispatch) => {
    // A message that has only come moves nothing on the screen.
    if (userInteraction) {
      dispatch(showForecast(data));
    }
    // Empties the whole list, not just this message's entry.
    dispatch(FCMClearNotifications());
    segmentTrack(userInteraction ? 'Notification tapped' : 'Notification received', {
      category: data.code || data.id || message,
    });
  };
