import { dialogWithMessage } from '@/core/dialogs/dialog';
import { t } from '@/i18n/texts';

/** Whether the user agrees. One who closes the question without an answer doesn't. Phones cut a title after two lines. */
export const question = (
  title: string | undefined,
  message: string | undefined,
  yes: string,
): Promise<boolean> =>
  new Promise((resolve) => {
    const refuse = () => resolve(false);
    const buttons = [
      { text: t('cancel'), style: 'cancel' as const, onPress: refuse },
      { text: yes, onPress: () => resolve(true) },
    ];
    dialogWithMessage(title, message, buttons, { onDismiss: refuse });
  });
