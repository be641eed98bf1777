import type { TextKey } from '@/i18n/texts';
import type { MotorSettings } from '@/platform/motorBridge/motorBridge';

/** The motor that is calibrated, and how its user hears what comes of that. */
export interface CalibratedMotor {
  address: string;
  isConnected: boolean;
  /** Undefined until the motor has told any. */
  settings: MotorSettings | undefined;
  /** Goes back to where the user came from. */
  leave: () => void;
  explain: (title: TextKey, description: TextKey) => void;
  succeed: (message: TextKey) => void;
}
