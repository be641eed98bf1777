import { GorlinIcons } from '@/design';
import type { ToastContent, ToastRecord, ToastType } from './toastTypes';

interface Row extends ToastContent {
  /** The smallest lies in front. */
  priority: number;
  /** Lies above everything else, and is no part of the pile: one press answers it. */
  isForemost?: boolean;
}

const anchorAlarm = { iconName: GorlinIcons.Anchor, actionText: 'dismiss' } as const;
const poorPosition = {
  color: 'warning',
  iconName: GorlinIcons.Locate,
  priority: 30,
  actionText: 'dismiss',
} as const;
const routingTip = { color: 'info', priority: 40, actionText: 'dismiss' } as const;
const sensorLogs = { iconName: GorlinIcons.File, priority: 10, actionText: 'ok' } as const;

/** What the card of each kind shows. */
export const toastContent: Readonly<Record<ToastType, Row>> = {
  ANCHORING_ALARM: {
    ...anchorAlarm,
    title: 'anchor_alarm',
    secondaryText: 'safe_zone_message',
    color: 'negative',
    priority: 10,
    isForemost: true,
  },
  LOW_BATTERY: {
    title: 'anchor_alarm',
    secondaryText: 'low_battery',
    color: 'warning',
    iconName: GorlinIcons.Battery,
    priority: 20,
    actionText: 'dismiss',
  },
  POOR_GPS_SIGNAL_ANCHORING: { ...poorPosition, title: 'anchor_alarm', secondaryText: 'poor_gps_signal' },
  POOR_GPS_SIGNAL: { ...poorPosition, title: 'poor_gps_signal' },
  AUTO_ROUTING_DISCLAIMER: { title: 'auto_routing_toast_label', priority: 40, wrapperStyle: { height: 140 } },
  UPLOADING_MEDIA_BACKGROUND: {
    title: 'uploading_in_progress',
    secondaryText: 'continue_using_app',
    iconName: GorlinIcons.MultiMedia,
    priority: 10,
    actionText: 'ok',
  },
  ANCHORING_ALARM_ACTIVATED: {
    ...anchorAlarm,
    title: 'anchor_alarm_active_short',
    color: 'positive',
    priority: 50,
  },
  ANCHORING_ALARM_DEACTIVATED: {
    ...anchorAlarm,
    title: 'anchor_alarm_deactivated',
    color: 'positive',
    priority: 50,
  },
  ANCHORING_ALARM_EDITED: { ...anchorAlarm, title: 'anchor_alarm_edited', color: 'positive', priority: 50 },
  ANCHORING_ALARM_ENDED: {
    ...anchorAlarm,
    title: 'anchor_alarm_deactivated',
    secondaryText: 'anchor_alarm_ended',
    color: 'warning',
    priority: 20,
  },
  ROUTING_ADD_ROUTEPOINT: { ...routingTip, title: 'edit_route_add_routepoint' },
  ROUTING_MODIFY_ROUTEPOINT: { ...routingTip, title: 'edit_route_modify_routepoint' },
  SENSOR_LOGS_DEVICE_HAS_INTERNET: {
    title: 'sync_sensor_logs.no_action_performed',
    secondaryText: 'sync_sensor_logs.device_has_connection_description',
    color: 'system',
    iconName: GorlinIcons.InternetConnected,
    priority: 50,
    actionText: 'ok',
  },
  SENSOR_LOG_MOBILE_NOT_CONNECTED_TO_LORVEX: {
    title: 'sync_sensor_logs.comunication_error_title',
    secondaryText: 'sync_sensor_logs.comunication_error_description',
    color: 'warning',
    iconName: GorlinIcons.InternetNoInternet,
    priority: 10,
    actionText: 'ok',
  },
  SENSOR_LOG_NO_LOGS_FOUND: {
    ...sensorLogs,
    title: 'sync_sensor_logs.no_action_performed',
    secondaryText: 'sync_sensor_logs.no_logs_found',
  },
  SENSOR_LOGS_DOWNLOADED: {
    ...sensorLogs,
    title: 'sync_sensor_logs.operation_successful',
    secondaryText: 'sync_sensor_logs.all_sensor_logs_downloaded',
  },
  SENSOR_LOGS_UPLOADED: {
    ...sensorLogs,
    title: 'sync_sensor_logs.operation_successful',
    secondaryText: 'sync_sensor_logs.logs_uploaded',
  },
  SENSOR_LOGS_UPLOAD_ERROR: {
    ...sensorLogs,
    title: 'sync_sensor_logs.uploading_error_title',
    secondaryText: 'sync_sensor_logs.uploading_error_desc',
  },
  SENSOR_LOGS_ALREADY_DOWNLOADED: {
    ...sensorLogs,
    title: 'sync_sensor_logs.logs_already_downloaded_header',
    secondaryText: 'sync_sensor_logs.logs_already_downloaded_desc',
  },
  SENSOR_LOGS_PREPARE_UPLOAD_ERROR: {
    ...sensorLogs,
    title: 'sync_sensor_logs.uploading_error_title',
    secondaryText: 'sync_sensor_logs.prepare_upload_error_desc',
  },
  GENERIC_MESSAGE: { title: 'ok', iconName: GorlinIcons.Info, priority: 40, actionText: 'dismiss' },
  BLE_COMMAND_FAILED: {
    title: 'calibration_wizard.something_went_wrong',
    iconName: GorlinIcons.BluetoothOff,
    priority: 10,
    actionText: 'ok',
  },
};

export type ShownToast = ToastRecord & Row;

/** What the caller gives for this one toast beats what its kind shows. */
export const shownToast = (toast: ToastRecord): ShownToast => ({
  ...toast,
  ...toastContent[toast.type],
  ...toast.parameters,
});

export const isForemost = ({ type }: ToastRecord) => Boolean(toastContent[type].isForemost);

/** A confirmation: it goes by itself, and needs no answer. */
export const isPositive = ({ color }: ShownToast) => color === 'positive';
