import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';

/** The code or link is none of a device, or none that can be added here. */
export const showInvalidCode = () =>
  showModal(ModalType.GorlinModal, undefined, {
    title: 'something_went_wrong',
    description: 'chart_plotter_registration_qr_code_support_sheet_title',
    primaryActionLabel: 'close',
  });
