import { useState } from 'react';
import { useSelector } from 'react-redux';
import { GorlinDropdown, GorlinText, Input, TextVariant } from '@/design';
import { getAllDevices } from '@/devices/registry/registrySelectors';
import { type TextKey, t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { CustomerSupportWrapper, type Question, QuestionField } from './SupportForm';
import type { SelectedDeviceInfo } from './supportActions';

/** Names of units differ from language to language, not in how they begin. */
export const capitalizeFirstLetter = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

const OTHER = 'other';

interface Props {
  title: string;
  /** How the device is connected. */
  connection: Question;
  onNext: (device: SelectedDeviceInfo, connection: string) => void;
}

/** The first step of a form about a device: which one, and how it is connected. */
export const DeviceStep = ({ title, connection, onNext }: Props) => {
  useHeader();
  const devices = useSelector(getAllDevices);
  const [id, setId] = useState<string>();
  const [typedName, setTypedName] = useState('');
  const [answer, setAnswer] = useState<string>();
  const chosen = devices.find(({ local_id }) => local_id === id);
  const device: SelectedDeviceInfo | undefined = chosen
    ? {
        deviceName: chosen.device_name,
        softwareVersion: chosen.device_software_version,
        serialNumber: chosen.serial_number,
      }
    : typedName && id === OTHER
      ? { deviceName: typedName }
      : undefined;
  return (
    <CustomerSupportWrapper
      title={title}
      buttonTitle={t('next')}
      disabled={!device || !answer}
      onPress={() => device && answer && onNext(device, answer)}
    >
      <GorlinDropdown
        title={capitalizeFirstLetter(t('device'))}
        placeholder={t('select_device')}
        data={[
          ...devices.map(({ local_id, device_name = '' }) => ({ label: device_name, value: local_id })),
          { label: t('other'), value: OTHER },
        ]}
        defaultValue={id}
        onChangeItem={(value) => setId(String(value))}
      />
      {id === OTHER ? (
        <Input
          title={t('which_is_your_device')}
          placeholder={t('type_here')}
          value={typedName}
          onChangeText={setTypedName}
        />
      ) : null}
      <QuestionField {...connection} answer={answer} onAnswer={setAnswer} />
    </CustomerSupportWrapper>
  );
};

const Line = ({ label, value }: { label: TextKey; value?: string }) =>
  value ? <GorlinText variant={TextVariant.BodyRegular}>{`${t(label)}: ${value}`}</GorlinText> : null;

/** Heads the second step. */
export const DeviceBlock = ({ deviceName, softwareVersion, serialNumber }: SelectedDeviceInfo) => (
  <>
    {deviceName ? (
      <GorlinText variant={TextVariant.BodyBold}>{t('device_name_issue', { device: deviceName })}</GorlinText>
    ) : null}
    <Line label="software_version" value={softwareVersion} />
    <Line label="serial_number" value={serialNumber} />
  </>
);
