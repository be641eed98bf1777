import { useSelector } from 'react-redux';
import { getIsHideContactSupportEnabled } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

export const stepLine = (current: number, total: number) => t('step_current_of_total', { current, total });

/** Leads to the customer support, unless the users of this edition have none. */
export const useSupportButton = (text: TextKey) => {
  const dispatch = useAppDispatch();
  const isHidden = useSelector(getIsHideContactSupportEnabled);
  return isHidden ? undefined : { text: t(text), onPress: () => dispatch(navigateToCustomerSupport()) };
};

/** Asks what the problem is, unless the users of this edition have nobody to ask. */
export const useHelpButton = () => {
  const dispatch = useAppDispatch();
  const support = useSupportButton('help');
  return support && { ...support, onPress: () => dispatch(showModal(ModalType.MFDRegistrationSupport)) };
};
