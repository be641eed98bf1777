import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { askForWifi, findNetwork } from '../watchOperations';
import { ItemList } from './ItemList';
import { addRovaneHeader } from './steps';

const goOn = async () => {
  if (await findNetwork()) {
    navigationUtils.navigate('ScanningForRovaneScreen');
  } else {
    askForWifi();
  }
};

const ConnectWatchToRovanePrimerScreen = () => {
  useNavigationOptions(addRovaneHeader);
  return (
    <TrollingMotorGuideScreen
      step={stepLine(1, 3)}
      title={t('connect_to_your_vessel_network')}
      detailInfo={t('connect_to_your_vessel_network_info')}
      primaryButton={{ text: t('continue'), onPress: goOn }}
      secondaryButton={useSupportButton('help')}
    >
      <ItemList
        items={[
          t('connect_to_your_vessel_network_step_1'),
          t('connect_to_your_vessel_network_step_2'),
          t('connect_to_your_vessel_network_step_3'),
          t('connect_to_your_vessel_network_step_4'),
          t('connect_to_your_vessel_network_step_5'),
        ]}
      />
    </TrollingMotorGuideScreen>
  );
};
export default ConnectWatchToRovanePrimerScreen;
