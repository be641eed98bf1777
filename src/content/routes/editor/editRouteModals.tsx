import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { ActionModal } from '@/ui/modals/cards/ActionModal';
import { useHideModal } from '@/ui/modals/useHideModal';
import { closeRoutingWithConfirmationSuccess } from './editRouteActions';

interface Props {
  title: string;
  description: string;
  leave: string;
}

/** Asks before the route editor is left and what was drawn there is lost. */
const LeavingModal = ({ title, description, leave }: Props) => {
  const dispatch = useAppDispatch();
  return (
    <ActionModal
      label={title}
      description={description}
      firstActionLabel={t('cancel')}
      secondActionLabel={leave}
      onClose={useHideModal()}
      onSecondAction={() => dispatch(closeRoutingWithConfirmationSuccess())}
    />
  );
};

export const EditRouteConfimationModal = () => (
  <LeavingModal
    title={t('are_you_sure')}
    description={t('edit_route_confirmation_modal_description')}
    leave={t('edit_route_confirmation_modal_leave')}
  />
);

/** Without its last point there is no route to edit. */
export const EditRouteDeleteConfimationModal = () => (
  <LeavingModal
    title={t('edit_route_confirmation_modal_title')}
    description={t('edit_route_deleting_error')}
    leave={t('delete')}
  />
);
