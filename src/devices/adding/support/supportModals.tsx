import { useSelector } from 'react-redux';
import { getIsHideContactSupportEnabled } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk } from '@/core/store/types';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import { hideModal, showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { StepsModal, SupportModal } from './SupportModal';

const contactSupport = (): AppThunk => (dispatch) => {
  dispatch(navigateToCustomerSupport());
  dispatch(hideModal());
};

/** Asks what the problem is. */
export const MFDRegistrationSupportModal = () => {
  const dispatch = useAppDispatch();
  const isSupportHidden = useSelector(getIsHideContactSupportEnabled);
  return (
    <SupportModal
      title="mfd_registration_modal_title"
      buttons={[
        {
          text: 'mfd_registration_modal_already_registered',
          onPress: () => dispatch(showModal(ModalType.MFDResetRegistrationSupport)),
        },
        {
          text: 'mfd_registration_modal_cant_scan_qr_code',
          onPress: () => dispatch(showModal(ModalType.MFDRegistrationTryNativeCameraSupport)),
        },
        ...(isSupportHidden
          ? []
          : [{ text: 'contact_support', onPress: () => dispatch(contactSupport()) } as const]),
      ]}
    />
  );
};

export const MFDResetRegistrationSupportModal = () => (
  <StepsModal
    title="mfd_registration_modal_already_registered_title"
    steps={[
      'reset_mfd_instruction_1',
      'reset_mfd_instruction_2',
      'reset_mfd_instruction_3',
      'reset_mfd_instruction_4',
      'reset_mfd_instruction_5',
    ]}
    closeText="retry"
  />
);

export const MFDRegistrationTryNativeCameraSupportModal = () => (
  <StepsModal
    title="mfd_registration_modal_retry_with_native_camera_app_title"
    steps={[
      'register_with_native_camera_instruction_1',
      'register_with_native_camera_instruction_2',
      'register_with_native_camera_instruction_3',
      'register_with_native_camera_instruction_4',
      'register_with_native_camera_instruction_5',
    ]}
    closeText="ok"
  />
);
