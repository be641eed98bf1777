import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';

/** The kind of a unit that a link registers. */
export const DEVICE_TYPE = { MK1: 'MK1', LORVEX: 'LORVEX' } as const;
export type DEVICE_TYPE = (typeof DEVICE_TYPE)[keyof typeof DEVICE_TYPE];

const TEXTS: Record<DEVICE_TYPE, { kind: TextKey; body: TextKey }> = {
  MK1: { kind: 'chartplotter', body: 'chart_plotter_registration_confirmation_body' },
  LORVEX: { kind: 'sailing_processor', body: 'sailing_processor_registration_confirmation_body' },
};

interface Props {
  type?: DEVICE_TYPE;
  /** The unit's name. */
  title?: string;
  description?: string;
  onRegisterPress: () => void;
  onCancelPress: () => void;
}

/** Nothing is registered that the user hasn't agreed to: a link opens by itself. */
export const RegistrationConfirmation = ({
  type = DEVICE_TYPE.MK1,
  title,
  description,
  onRegisterPress,
  onCancelPress,
}: Props) => {
  const { kind, body } = TEXTS[type];
  return (
    <TrollingMotorGuideScreen
      title={`${t('chart_plotter_registration_confirmation_title')} ${title || t(kind)}`}
      detailInfo={description || t(body)}
      primaryButton={{ text: t('continue').toUpperCase(), onPress: onRegisterPress }}
      secondaryButton={{ text: t('cancel'), onPress: onCancelPress }}
    />
  );
};
