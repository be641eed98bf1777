export interface AlertButton {
  text: string;
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
}

export interface AlertRequest {
  title?: string;
  message?: string;
  /** In the order in which they are shown. */
  buttons: AlertButton[];
  /** Whether the user may leave without a button: by the back button or a tap outside. */
  cancelable?: boolean;
  onDismiss?: () => void;
}

/** The system's own dialog: it needs no screen of ours and lies above all of them. */
export type ShowAlert = (request: AlertRequest) => void;
