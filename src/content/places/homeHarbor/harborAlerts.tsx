import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { dismissHomeHarborModal, getModalType } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { useHideModal } from '@/ui/modals/useHideModal';
import { goToCurrentSelectionAndSetHomeHarbor, goToMapAndSelectSetHomeHarbor } from './openHomeHarbor';

/** Offers to set a home harbor. The alert is shown once in a run; the prompt whenever it is asked for. */
export const HomeHarborAlert = () => {
  const dispatch = useAppDispatch();
  const hide = useHideModal();
  const isAlert = useSelector(getModalType) === ModalType.HomeHarborAlert;
  return (
    <ActionModal
      label={t('set_your_home_harbor')}
      description={t('setting_your_home_harbor')}
      firstActionLabel={t('close')}
      secondActionLabel={t('set_home_harbor')}
      onClose={() => {
        if (isAlert) {
          dispatch(dismissHomeHarborModal());
        }
        hide();
      }}
      onSecondAction={() => dispatch(goToMapAndSelectSetHomeHarbor())}
    />
  );
};

export const ChangeHarborAlert = () => {
  const dispatch = useAppDispatch();
  return (
    <ActionModal
      label={t('change_home_harbor')}
      description={t('you_change_home_harbor')}
      firstActionLabel={t('cancel')}
      secondActionLabel={t('confirm')}
      onClose={useHideModal()}
      onSecondAction={() => dispatch(goToCurrentSelectionAndSetHomeHarbor())}
    />
  );
};
