import { useAppDispatch } from '@/core/store/hooks';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { navigateToCustomerSupport } from '@/settings/support/supportActions';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { commonUpdatePellarNavigationOptions, useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine } from '../../parts/stepParts';
import { startPellarFirmwareUpdate } from '../../updates/motors/olderMotorUpdate';

/** What the user should know before the motor gets its firmware. */
export const PrepareUpdate = ({ title, start }: { title: TextKey; start: TextKey }) => {
  useNavigationOptions(commonUpdatePellarNavigationOptions);
  const dispatch = useAppDispatch();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(1, 3)}
      title={t(title)}
      detailInfo={t('ble_update_step1_info')}
      primaryButton={{ text: t(start), onPress: () => dispatch(startPellarFirmwareUpdate()) }}
      secondaryButton={{ text: t('i_have_problems'), onPress: () => dispatch(navigateToCustomerSupport()) }}
    />
  );
};
