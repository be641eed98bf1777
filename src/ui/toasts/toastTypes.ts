import type { StyleProp, ViewStyle } from 'react-native';
import type { GorlinIconsType, ToastColor } from '@/design';
import type { TextKey, TextParameters } from '@/i18n/texts';

/** Every notice that can stack up at the top of the screen. */
export const ToastTypes = {
  ANCHORING_ALARM: 'ANCHORING_ALARM',
  LOW_BATTERY: 'LOW_BATTERY',
  POOR_GPS_SIGNAL: 'POOR_GPS_SIGNAL',
  POOR_GPS_SIGNAL_ANCHORING: 'POOR_GPS_SIGNAL_ANCHORING',
  UPLOADING_MEDIA_BACKGROUND: 'UPLOADING_MEDIA_BACKGROUND',
  ANCHORING_ALARM_ACTIVATED: 'ANCHORING_ALARM_ACTIVATED',
  ANCHORING_ALARM_DEACTIVATED: 'ANCHORING_ALARM_DEACTIVATED',
  ANCHORING_ALARM_EDITED: 'ANCHORING_ALARM_EDITED',
  ANCHORING_ALARM_ENDED: 'ANCHORING_ALARM_ENDED',
  AUTO_ROUTING_DISCLAIMER: 'AUTO_ROUTING_DISCLAIMER',
  SENSOR_LOGS_DEVICE_HAS_INTERNET: 'SENSOR_LOGS_DEVICE_HAS_INTERNET',
  SENSOR_LOG_MOBILE_NOT_CONNECTED_TO_LORVEX: 'SENSOR_LOG_MOBILE_NOT_CONNECTED_TO_LORVEX',
  SENSOR_LOG_NO_LOGS_FOUND: 'SENSOR_LOG_NO_LOGS_FOUND',
  SENSOR_LOGS_DOWNLOADED: 'SENSOR_LOGS_DOWNLOADED',
  SENSOR_LOGS_UPLOADED: 'SENSOR_LOGS_UPLOADED',
  SENSOR_LOGS_UPLOAD_ERROR: 'SENSOR_LOGS_UPLOAD_ERROR',
  SENSOR_LOGS_ALREADY_DOWNLOADED: 'SENSOR_LOGS_ALREADY_DOWNLOADED',
  SENSOR_LOGS_PREPARE_UPLOAD_ERROR: 'SENSOR_LOGS_PREPARE_UPLOAD_ERROR',
  ROUTING_ADD_ROUTEPOINT: 'ROUTING_ADD_ROUTEPOINT',
  ROUTING_MODIFY_ROUTEPOINT: 'ROUTING_MODIFY_ROUTEPOINT',
  GENERIC_MESSAGE: 'GENERIC_MESSAGE',
  BLE_COMMAND_FAILED: 'BLE_COMMAND_FAILED',
} as const;
export type ToastType = keyof typeof ToastTypes;

/** What a card shows. */
export interface ToastContent {
  title: TextKey;
  secondaryText?: TextKey;
  /** Fills both texts. */
  stringParams?: TextParameters;
  color?: ToastColor;
  /** Null for a card without an icon. */
  iconName?: GorlinIconsType | null;
  /** Of the card's button. */
  actionText?: TextKey;
  wrapperStyle?: StyleProp<ViewStyle>;
}

export interface ToastRecord {
  type: ToastType;
  /** Identifies the shown toast. */
  id: string;
  /** Takes the place of what the kind shows. */
  parameters?: Partial<ToastContent>;
  /** Called by a press on the card, which closes it. */
  onPress?: () => void;
  /** Called by the card's button, which closes it too. */
  onClose?: () => void;
}
