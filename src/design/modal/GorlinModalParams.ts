import type { ReactNode } from 'react';
import type { TextKey } from '@/i18n/texts';

/** A dialog that a feature asks for without drawing it. */
export interface GorlinModalParams {
  /** What screen readers call a dialog without a title, in the user's language. */
  'aria-label'?: string;
  title?: TextKey;
  description?: TextKey;
  /** A text in the user's language, shown in place of the description. */
  priorityDescription?: string;
  primaryActionLabel?: TextKey;
  secondaryActionLabel?: TextKey;
  /** The actions run when the dialog has closed, so each may open the next one. */
  onPrimaryAction?: () => void;
  onSecondaryAction?: () => void;
  onLinkAction?: () => void;
  actionsVerticalAlignment?: boolean;
  children?: ReactNode;
}
