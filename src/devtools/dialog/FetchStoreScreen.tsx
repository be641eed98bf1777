/*
 * Shows a dialog with three choices: share the store's state as a file, open the screen for
 * protocols, or go back. The buttons are built once outside the component, since their handlers
 * take nothing from a render.
 */
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { shareState } from './shareState';

const BUTTONS = [
  { text: 'Share redux store', style: ButtonStyleType.primary, onPress: shareState },
  {
    text: 'Debug Protocols',
    style: ButtonStyleType.primary,
    onPress: () => navigationUtils.navigate('ProtocolsDebugMain'),
  },
  { text: 'Cancel', style: ButtonStyleType.secondary, onPress: navigationUtils.goBack },
];

const FetchStoreScreen = () => (
  <TrollingMotorGuideScreen
    title="Developer Screen"
    detailInfo="You can share the current redux which is help to debug bugs or you can verify if some protocols works well."
    buttons={BUTTONS}
  />
);
export default FetchStoreScreen;
