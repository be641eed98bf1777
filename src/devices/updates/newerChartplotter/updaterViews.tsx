import type { ComponentProps } from 'react';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { t } from '@/i18n/texts';
import { type GuideScreenProps, TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { MfdInteractionActivityHOC } from '../../parts/InteractionActivity';
import type { UpdateVersionInfo } from './airState';
import { ZorvikItem } from './ZorvikItem';

// The steps in which a newer chartplotter gets its update, as their user sees them.

const BYTES_IN_MB = 1024 * 1024;
const megabytes = (bytes: number) => Math.floor(bytes / BYTES_IN_MB);

/** Something has failed. The button does it again. */
export const ErrorComponent = ({
  title = t('software_update_available'),
  hint,
  onRetry,
}: {
  title?: string;
  hint: string;
  onRetry: () => void;
}) => (
  <MfdInteractionActivityHOC
    error
    title={title}
    hint={hint}
    buttons={[{ text: t('retry'), onPress: onRetry, style: 'primary' }]}
  />
);

export const ZorvikUpdateDetectingComponent = ({
  model,
  onCancel,
}: {
  model: string;
  onCancel: () => void;
}) => (
  <MfdInteractionActivityHOC
    title={t('check_software_version_for_model', { model })}
    hint={t('one_moment')}
    buttons={[{ text: t('cancel'), onPress: onCancel }]}
  />
);

interface UnitProps {
  serialNumber: string;
  updateInfo: Pick<UpdateVersionInfo, 'model' | 'version' | 'newVersion'>;
  /** For the makers. */
  debugInfo?: string;
}

interface StepProps extends UnitProps, GuideScreenProps {
  unit: Pick<ComponentProps<typeof ZorvikItem>, 'highlight' | 'icon' | 'right'>;
}

const Step = ({ serialNumber, updateInfo, debugInfo, unit, ...guide }: StepProps) => (
  <TrollingMotorGuideScreen title={t('software_update_available')} {...guide}>
    <ZorvikItem serialNumber={serialNumber} info={updateInfo} debugInfo={debugInfo} {...unit} />
  </TrollingMotorGuideScreen>
);

export const UpdateUpToDateComponent = ({ onClose, ...unit }: UnitProps & { onClose: () => void }) => (
  <Step
    {...unit}
    title={t('software_is_up_to_date')}
    detailInfo={t('on_the_latest_software_version')}
    unit={{
      icon: 'check',
      highlight: t('version_is_the_latest_version', { version: unit.updateInfo.newVersion }),
    }}
    secondaryButton={{ text: t('close'), onPress: onClose }}
  />
);

interface Cancellable extends UnitProps {
  onCancel: () => void;
}

export const UpdateAvailableComponent = ({
  onCancel,
  onStartDownload,
  ...unit
}: Cancellable & { onStartDownload: () => void }) => (
  <Step
    {...unit}
    detailInfo={t('found_a_newer_version_chartplotter')}
    unit={{
      icon: 'alert-circle-outline',
      highlight: t('latest_software_version', { version: unit.updateInfo.newVersion }),
      right: { text: t('update'), onPress: onStartDownload },
    }}
    secondaryButton={{ text: t('cancel'), onPress: onCancel }}
  />
);

export const DownloadingComponent = ({
  onCancel,
  downloadedSizeInByte,
  totalSizeInByte,
  ...unit
}: Cancellable & { downloadedSizeInByte: number; totalSizeInByte: number }) => (
  <Step
    {...unit}
    detailInfo={t('downloading_the_software_update')}
    unit={{
      highlight: t('downloading_current_mb_of_total_mb', {
        current: megabytes(downloadedSizeInByte),
        total: megabytes(totalSizeInByte),
      }),
      right: 'busy',
    }}
    secondaryButton={{ text: t('cancel'), onPress: onCancel }}
  />
);

export const DownloadedComponent = ({
  onCancel,
  onStartUpdating,
  totalSizeInByte,
  ...unit
}: Cancellable & { onStartUpdating: () => void; totalSizeInByte: number }) => (
  <Step
    {...unit}
    detailInfo={t('the_update_downloaded')}
    unit={{
      icon: 'check',
      highlight: t('update_downloaded_total_mb', { total: megabytes(totalSizeInByte) }),
    }}
    primaryButton={{ text: t('start_update'), onPress: onStartUpdating }}
    secondaryButton={{ text: t('cancel'), onPress: onCancel }}
  />
);

export const UpdateTransferringComponent = ({
  onCancel,
  transferredSizeInByte,
  totalSizeInByte,
  ...unit
}: Cancellable & { transferredSizeInByte: number; totalSizeInByte: number }) => (
  <Step
    {...unit}
    detailInfo={t('transferring_the_software_update')}
    unit={{
      highlight: t('transferring_current_mb_of_total_mb', {
        current: megabytes(transferredSizeInByte),
        total: megabytes(totalSizeInByte),
      }),
      right: 'busy',
    }}
    secondaryButton={{ text: t('cancel'), onPress: onCancel }}
  />
);

/** The unit installs it by itself. Whoever leaves is told so first. */
export const UpdateTransferredComponent = ({ onClose, ...unit }: UnitProps & { onClose: () => void }) => {
  const confirm = () =>
    dialogWithMessage(t('transfer_complete'), t('leave_mobile_process_detail'), [
      { text: t('close') },
      { text: t('leave_mobile_process'), onPress: onClose },
    ]);
  return (
    <Step
      {...unit}
      detailInfo={t('transfer_complete')}
      unit={{ icon: 'check', highlight: t('transfer_complete') }}
      secondaryButton={{ text: t('close'), onPress: confirm }}
    />
  );
};
