import { GorlinIcon, GorlinIcons, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { useNavigationOptions } from '../../parts/navigationOptions';
import { stepLine, useSupportButton } from '../../parts/stepParts';
import { addRovaneHeaderWithoutBackButton, leaveSteps } from './steps';

const ConnectWatchToRovaneSuccessScreen = () => {
  useNavigationOptions(addRovaneHeaderWithoutBackButton);
  const { theme } = useGorlinTheme();
  return (
    <TrollingMotorGuideScreen
      step={stepLine(3, 3)}
      title={t('connected_to_sardel')}
      primaryButton={{ text: t('close'), onPress: leaveSteps }}
      secondaryButton={useSupportButton('help')}
    >
      <GorlinIcon name={GorlinIcons.Success} size={160} color={markColor(theme, 'PositiveDefault')} />
    </TrollingMotorGuideScreen>
  );
};
export default ConnectWatchToRovaneSuccessScreen;
