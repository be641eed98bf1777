import type { TextKey } from '@/i18n/texts';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';

/** The motor that is calibrated, and how its user hears what comes of that. */
export interface CalibratedMotor {
  address: string;
  isConnected: boolean;
  /** Undefined until the motor has told any. */
  settings: MotorSettings | undefined;
  /** The user sees the page that calibrates it. What the motor answers later opens and closes no page. */
  isInFront: boolean;
  /** Sends an order, unless the last one is still unanswered. Answers nothing then, or when the user has left the page. */
  ask: (order: () => Promise<boolean>) => Promise<boolean | undefined>;
  /** Goes back to where the user came from. */
  leave: () => void;
  explain: (title: TextKey, description: TextKey) => void;
  succeed: (message: TextKey) => void;
}
