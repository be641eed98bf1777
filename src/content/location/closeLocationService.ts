import type { AppThunk } from '@/core/store/types';
import { t } from '@/i18n/texts';
import { modalGone } from '@/ui/modals/modalGone';
import { ButtonType } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { getClosableUses } from './locationService';

/**
 * Ends what goes on using the position after a sign-out, one after the other, and then does what follows. The user is
 * asked about each of them, unless it is silent; who cancels, or turns to something else, stays with what hasn't ended yet.
 */
export const closeLocationService =
  (whenClosed: () => void, isSilent = false, whenCancelled = () => {}): AppThunk =>
  (dispatch) => {
    const closeNext = ([use, ...others]: ReturnType<typeof getClosableUses>) => {
      if (!use) {
        whenClosed();
        return;
      }
      let isAgreed = false;
      const close = () => {
        isAgreed = true;
        use.action();
        closeNext(others);
      };
      if (isSilent) {
        close();
        return;
      }
      dispatch(
        showModal(ModalType.InfoMessage, undefined, {
          label: t(use.header),
          description: t(use.description),
          verticalAlignment: true,
          extraButtons: [
            { type: ButtonType.CLOSE, buttonText: t('cancel') },
            { type: ButtonType.ACTION, buttonText: t(use.buttonText), action: close },
          ],
        }),
      );
      modalGone().then(() => isAgreed || whenCancelled());
    };
    closeNext(getClosableUses());
  };
