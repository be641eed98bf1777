import { type RouteProp, useRoute } from '@react-navigation/native';
import { t } from '@/i18n/texts';
import { DeviceBlock } from './DeviceStep';
import {
  CustomerSupportWrapper,
  frequencyQuestion,
  type Question,
  useQuestions,
  useSupportRequest,
} from './SupportForm';
import type { SelectedDeviceInfo } from './supportActions';

const questions = (): Question[] => [
  { text: 'what_did_you_do_and_what_order', placeholder: 'type_here' },
  { text: 'what_went_wrong', placeholder: 'type_here' },
  frequencyQuestion(),
];

type Params = SelectedDeviceInfo & { screenTitle?: string; boatNetworkOption?: string };

/** Tells what went wrong between the application and a device. */
const SyncIssuesDescriptionScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Form?: Params }, 'Form'>>();
  const { deviceName, softwareVersion, serialNumber, boatNetworkOption, screenTitle = '' } = params;
  const device = { deviceName, softwareVersion, serialNumber };
  const { fields, isComplete, pairs } = useQuestions(questions());
  const { isSent, send } = useSupportRequest();
  const network = { question: t('what_boat_network_are_you_using'), answer: boatNetworkOption };
  return (
    <CustomerSupportWrapper
      title={screenTitle}
      buttonTitle={t('submit')}
      disabled={isSent || !isComplete}
      onPress={() => send([network, ...pairs], device)}
    >
      <DeviceBlock {...device} />
      {fields}
    </CustomerSupportWrapper>
  );
};
export default SyncIssuesDescriptionScreen;
