import type { OverlayStep } from '@/map/screen/backSteps';
import { findOverlayStep } from '@/map/screen/overlaySteps';

/** What the hardware back button does, besides going back a screen. */
export const DISABLED_BACK_PRESS_SCREENS = [
  'MapWrapperScreen',
  'OnboardingScreen',
  'MfdSoftwareUpdateConnectionFailedScreen',
  'MfdSoftwareUpdateInstallPrimerScreen',
];
export const BLOCKED_BACK_PRESS_SCREENS = [
  'MfdRegistrationNickNameDeviceScreen',
  'MfdRegistrationSuccessScreen',
  'MfdRegWifiConnectionPrimerScreen',
  'TrollingMotorUpdateFinishTransferScreen',
  'TrollingMotorUpdateTransferringScreen',
  'LorvexRegistrationSuccessScreen',
  'LorvexRegWifiConnectionPrimerScreen',
];

export const isDisabledBackPressForScreen = (name: string) => DISABLED_BACK_PRESS_SCREENS.includes(name);

/** The first rule that holds decides. "system" leaves the press to the phone, "nothing" swallows it. */
export const backPressStep = (
  lastRoute: string,
  mode: Parameters<typeof findOverlayStep>[0],
): OverlayStep | 'system' | 'nothing' | 'goBack' => {
  if (lastRoute === 'MapWrapperScreen') {
    return findOverlayStep(mode) ?? 'system';
  }
  if (isDisabledBackPressForScreen(lastRoute)) {
    return 'system';
  }
  return BLOCKED_BACK_PRESS_SCREENS.includes(lastRoute) ? 'nothing' : 'goBack';
};
