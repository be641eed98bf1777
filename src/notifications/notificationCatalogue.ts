import type { NotificationTimes } from '@/core/settings/userSettings';
import { type TextKey, t } from '@/i18n/texts';

/** The application's own notifications. Each is posted under its number, by which it can be found and taken back. */
export const LOCAL_NOTIFICATION_TYPES = {
  WEATHER_OVERLAY: 1,
  WAYPOINTS: 2,
  RURO: 3,
  TRAFFIC: 4,
  TAILORED_WEATHER: 5,
  GEOFENCE: 6,
  BATTERY_ALARM: 7,
  POOR_GPS_SIGNAL: 8,
  LOCATION_FOREGROUND: 9,
  ANCHORING_FOREGROUND: 10,
  TRACKING_FOREGROUND: 11,
  OFFLINE_PACKS_DOWNLOAD: 12,
  OFFLINE_PACKS_SYNC: 13,
  ANCHORING_ENDED: 14,
} as const;
const Type = LOCAL_NOTIFICATION_TYPES;
export type LocalNotificationType = (typeof Type)[keyof typeof Type];

/** What the anchor alarm has to say, mostly to sleepers. */
export const ALARM_NOTIFICATIONS: readonly LocalNotificationType[] = [
  Type.GEOFENCE,
  Type.BATTERY_ALARM,
  Type.POOR_GPS_SIGNAL,
  Type.ANCHORING_ENDED,
];

const TEXTS: Record<LocalNotificationType, [title: TextKey, description?: TextKey]> = {
  [Type.WEATHER_OVERLAY]: ['wind_on_charts', 'you_can_plan'],
  [Type.WAYPOINTS]: ['new_waypoint_experience', 'create_waypoint_experience'],
  [Type.RURO]: ['discover_ruro', 'plan_your_trip'],
  [Type.TRAFFIC]: ['discover_traffic', 'keep_an_eye'],
  [Type.TAILORED_WEATHER]: ['tailored_weather_title', 'tailored_weather_desc'],
  [Type.GEOFENCE]: ['anchor_alarm', 'safe_zone_message'],
  [Type.BATTERY_ALARM]: ['low_battery', 'anchor_alarm_active'],
  [Type.POOR_GPS_SIGNAL]: ['poor_gps_signal', 'poor_gps_message'],
  [Type.LOCATION_FOREGROUND]: ['current_location', 'background_location_permission_message'],
  [Type.ANCHORING_FOREGROUND]: ['active_anchor_alarm'],
  [Type.TRACKING_FOREGROUND]: ['track_recording.recording_your_track'],
  [Type.OFFLINE_PACKS_DOWNLOAD]: ['offline_packs.downloading_area', 'offline_packs.downloading_area_detail'],
  [Type.OFFLINE_PACKS_SYNC]: ['offline_packs.exporting_area', 'offline_packs.downloading_area_detail'],
  [Type.ANCHORING_ENDED]: ['anchor_alarm_deactivated', 'anchor_alarm_ended'],
};

/** In the language of the moment. */
export const localNotificationTexts = (type: LocalNotificationType) => {
  const [title, description] = TEXTS[type];
  return { title: t(title), description: description ? t(description) : '' };
};

/** Tips for newcomers: each so many days after they have begun, at one o'clock in the afternoon. */
export const NOTIFICATIONS_CONFIG = [
  { type: Type.WEATHER_OVERLAY, inDays: 1, time: 13 },
  { type: Type.WAYPOINTS, inDays: 11, time: 13 },
  { type: Type.RURO, inDays: 21, time: 13 },
  { type: Type.TRAFFIC, inDays: 31, time: 13 },
  { type: Type.TAILORED_WEATHER, inDays: 5, time: 13 },
] as const;
type ScheduledTip = (typeof NOTIFICATIONS_CONFIG)[number]['type'];

/** The field of the user's settings that remembers when a tip is planned. */
export const LOCAL_NOTIFICATIONS_SETTINGS_FIELDS: Record<ScheduledTip, keyof NotificationTimes> = {
  [Type.WEATHER_OVERLAY]: 'weatherOverlayLocalNotification',
  [Type.WAYPOINTS]: 'waypointsLocalNotification',
  [Type.RURO]: 'ruroLocalNotification',
  [Type.TRAFFIC]: 'trafficLocalNotification',
  [Type.TAILORED_WEATHER]: 'tailoredWeather',
};

/** What a message from afar is about. */
export const REMOTE_NOTIFICATION_TYPES = {
  GOOD_WEATHER_HH: 'GOOD_WEATHER_HH',
  STORM_WARNING_HH: 'STORM_WARNING_HH',
  WEATHER_CHANGE_4ROUTE: 'WEATHER_CHANGE_4ROUTE',
  TRACK_GPX_READY: 'TRACK_GPX_READY',
} as const;
