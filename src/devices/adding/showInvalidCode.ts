import { tell } from '@/ui/modals/tell';

/** The code or link is none of a device, or none that can be added here. */
export const showInvalidCode = () =>
  tell({
    title: 'something_went_wrong',
    description: 'chart_plotter_registration_qr_code_support_sheet_title',
  });
