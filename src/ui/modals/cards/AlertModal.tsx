import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { useHideModal } from '../useHideModal';
import { ActionModal } from './ActionModal';

interface Props {
  label: string;
  description?: string;
  closeText?: string;
  /** Goes back one screen as well. */
  onCloseBack?: boolean;
}

export const AlertModal = ({ label, description, closeText = t('close'), onCloseBack = false }: Props) => {
  const hide = useHideModal();
  const close = () => {
    hide();
    if (onCloseBack) {
      navigationUtils.goBack();
    }
  };
  return (
    <ActionModal label={label} description={description} secondActionLabel={closeText} onClose={close} />
  );
};
