import { type RouteProp, useRoute } from '@react-navigation/native';
import { t } from '@/i18n/texts';
import { DeviceBlock } from './DeviceStep';
import {
  CustomerSupportWrapper,
  frequencyQuestion,
  optionsOf,
  type Question,
  useQuestions,
  useSupportRequest,
} from './SupportForm';
import type { SelectedDeviceInfo } from './supportActions';

const questions = (): Question[] => [
  {
    text: 'issue_category',
    placeholder: 'select_issue_category',
    options: optionsOf(['installation_and_commissioning', 'faulty_product', 'compatibility']),
  },
  frequencyQuestion(),
  { text: 'tell_us_your_issue', placeholder: 'type_here' },
];

type Params = SelectedDeviceInfo & { plotterConnection?: string };

/** Tells what is wrong with a device. A link opens it without one. */
const DeviceIssuesDescriptionScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Form?: Params }, 'Form'>>();
  const { deviceName, softwareVersion, serialNumber, plotterConnection } = params;
  const device = { deviceName, softwareVersion, serialNumber };
  const { fields, isComplete, pairs } = useQuestions(questions());
  const { isSent, send } = useSupportRequest();
  const connection = { question: t('tell_us_more_about_plotter_connection'), answer: plotterConnection };
  return (
    <CustomerSupportWrapper
      title={t('chartplotter_trolling_motor_and_other')}
      buttonTitle={t('submit')}
      disabled={isSent || !isComplete}
      onPress={() => send([connection, ...pairs], device)}
    >
      <DeviceBlock {...device} />
      {fields}
    </CustomerSupportWrapper>
  );
};
export default DeviceIssuesDescriptionScreen;
