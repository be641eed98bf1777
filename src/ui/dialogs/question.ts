import { t } from '@/app/texts';
import { dialogWithMessage } from './dialog';

/** Whether the user agrees. One who closes the question without an answer gives none, ever. */
export const question = (title: string, message: string | undefined, yes: string): Promise<boolean> =>
  new Promise((resolve) => {
    dialogWithMessage(title, message, [
      { text: t('cancel'), style: 'cancel', onPress: () => resolve(false) },
      { text: yes, onPress: () => resolve(true) },
    ]);
  });
