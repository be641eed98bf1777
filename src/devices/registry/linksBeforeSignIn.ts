import { type DeepLinkParams, setDeepLinking } from '@/core/links/deepLinking';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppThunk } from '@/core/store/types';

// A code or link of a device that somebody has opened who has yet to sign in: it goes on afterwards.

const keepFor =
  (screen: string) =>
  (params: DeepLinkParams): AppThunk =>
  (dispatch) => {
    dispatch(setDeepLinking(params, screen));
    navigationUtils.reset(['SignedOutScreen']);
  };

export const saveChartplotterRegistrationDeepLinkParamsAndLoginIn = keepFor(
  'MfdRegWifiConnectionPrimerScreen',
);
export const saveSailingProcessorRegistrationDeepLinkParamsAndLoginIn = keepFor(
  'LorvexRegistrationConfirmationScreen',
);

const keepForUpdate = keepFor('MavrinSoftwareUpdateConfirmationScreen');
/** Opened before the sign-in, the screen would not be there, and the link be lost. */
export const saveSoftwareUpdateCheckDeepLinkParamsAndLoginIn = (linkParams: DeepLinkParams) =>
  keepForUpdate({ linkParams, requiresLogIn: true });
