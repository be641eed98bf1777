/*
 * Gives the screens that link a watch their shared header, and takes the user out of all of them
 * at once by popping down to the newest route that is not one of them.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { navigationUtils, navigatorRef } from '@/core/navigation/navigationUtils';
import { GorlinHeader } from '@/design';
import { t } from '@/i18n/texts';

const STEPS = [
  'ConnectWatchToRovanePrimerScreen',
  'ScanningForRovaneScreen',
  'ConnectWatchToRovaneSuccessScreen',
];

const header = (backAction?: () => void): NativeStackNavigationOptions => ({
  header: () => <GorlinHeader title={t('add_rovane_device')} backAction={backAction} />,
});
export const addRovaneHeader = () => header(navigationUtils.goBack);
export const addRovaneHeaderWithoutBackButton = () => header();

/** Back to the screen from which the user has begun to link the watch. */
export const leaveSteps = () => {
  const open = (navigatorRef.getRootState()?.routes ?? []).map(({ name }) => name);
  const start = open.findLastIndex((name) => !STEPS.includes(name));
  // With a list, the primer, the search and the success screen open, start is 0, so 4 - 1 - 0 = 3
  // screens are popped.
  navigationUtils.pop(open.length - 1 - start);
};
