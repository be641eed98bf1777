/*
 * Gives the steps of a software update as stories, from detecting through download to transfer,
 * with error stories for all three. unit supplies the serial number and version details that
 * several views share, and failure builds the error stories. The sizes are samples in bytes, and
 * no real update is involved.
 */
import {
  DownloadedComponent,
  DownloadingComponent,
  ErrorComponent,
  UpdateAvailableComponent,
  UpdateTransferredComponent,
  UpdateTransferringComponent,
  UpdateUpToDateComponent,
  ZorvikUpdateDetectingComponent,
} from '@/devices/updates/newerChartplotter/updaterViews';
import { t } from '@/i18n/texts';
import type { Story, StoryArgs } from '../browser/story';

const MIB = 1024 * 1024;
/**
 * 212 × 1,048,576 = 222,298,112 bytes, shared by the download and transfer stories.
 */
const TOTAL = 212 * MIB;
const MODEL = 'QZR';

/**
 * updateInfo is one knob for the whole object. A field written as another kind, such as a null
 * version, falls back to its default.
 */
const unit = ({ knobs }: StoryArgs) => ({
  serialNumber: knobs.text('serialNumber', '666w54'),
  updateInfo: knobs.object('updateInfo', { model: MODEL, version: '1.0.0.0', newVersion: '1.0.0.1' }),
});

/**
 * texts is a function so that t runs at each draw and not while the module loads, when the
 * language may not be set yet.
 */
const failure =
  (texts: () => { title: string; hint: string }): Story =>
  ({ knobs, action }) => {
    const { title, hint } = texts();
    return (
      <ErrorComponent
        title={knobs.text('Error title', title)}
        hint={knobs.text('Error hint', hint)}
        onRetry={action('onRetry')}
      />
    );
  };
const error = 'Network lost';

const detecting: Story = ({ knobs, action }) => (
  <ZorvikUpdateDetectingComponent model={knobs.text('Model name', MODEL)} onCancel={action('onCancel')} />
);

const upToDate: Story = (args) => (
  <UpdateUpToDateComponent {...unit(args)} onClose={args.action('onClose')} />
);

const available: Story = (args) => (
  <UpdateAvailableComponent
    {...unit(args)}
    onCancel={args.action('onCancel')}
    onStartDownload={args.action('onStartDownload')}
  />
);

/**
 * Both sizes are knobs, so the progress can be moved by hand; it begins at 12 of 212 MiB, a little
 * under 6 percent.
 */
const downloading: Story = (args) => (
  <DownloadingComponent
    {...unit(args)}
    downloadedSizeInByte={args.knobs.number('downloaded size in bytes', 12 * MIB)}
    totalSizeInByte={args.knobs.number('total size in bytes', TOTAL)}
    onCancel={args.action('onClose')}
  />
);

const downloaded: Story = (args) => (
  <DownloadedComponent
    {...unit(args)}
    totalSizeInByte={TOTAL}
    onCancel={args.action('onCancel')}
    onStartUpdating={args.action('onStartUpdating')}
  />
);

/**
 * Here the sizes are fixed and not knobs: 20 of 212 MiB, a little over 9 percent.
 */
const transferring: Story = (args) => (
  <UpdateTransferringComponent
    {...unit(args)}
    transferredSizeInByte={20 * MIB}
    totalSizeInByte={TOTAL}
    onCancel={args.action('onCancel')}
  />
);

const transferred: Story = (args) => (
  <UpdateTransferredComponent {...unit(args)} onClose={args.action('onClose')} />
);

export default {
  Detecting: detecting,
  'Error when detecting': failure(() => ({
    title: t('check_software_version_for_model', { model: MODEL }),
    hint: t('check_software_version_error', { error }),
  })),
  'Detected and the update up to date': upToDate,
  'Detected and the update available': available,
  Downloading: downloading,
  'Error when Downloading': failure(() => ({
    title: t('software_update_available'),
    hint: t('zorvik_update_download_error', { error }),
  })),
  Downloaded: downloaded,
  Transferring: transferring,
  'Error when Transferring': failure(() => ({
    title: t('software_update_available'),
    hint: t('zorvik_update_transfer_error', { error }),
  })),
  Transferred: transferred,
};
