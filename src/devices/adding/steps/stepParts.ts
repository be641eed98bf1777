import { useSelector } from 'react-redux';
import { getIsHideContactSupportEnabled } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

export const stepLine = (current: number, total: number) => t('step_current_of_total', { current, total });

/** Asks what the problem is, unless the users of this edition have nobody to ask. */
export const useHelpButton = () => {
  const dispatch = useAppDispatch();
  const isHidden = useSelector(getIsHideContactSupportEnabled);
  return isHidden
    ? undefined
    : { text: t('help'), onPress: () => dispatch(showModal(ModalType.MFDRegistrationSupport)) };
};
