/*
 * Asks before a recording is discarded; on agreement it dispatches the stop, then calls the
 * optional callback without waiting for what the dispatch returns.
 */
import { store } from '@/app/store/holder';
import { t } from '@/app/texts';
import { stopRecordingAndChangePace } from '@/content/tracks/recording/stopRecordingAndChangePace';
import { dialog } from './dialog';

export const discardRecordingTrack = (whenDiscarded?: () => void) => {
  const discard = () => {
    store().dispatch(stopRecordingAndChangePace());
    whenDiscarded?.();
  };
  return dialog(t('discard_recording_track'), [
    { text: t('cancel') },
    { text: t('discard'), onPress: discard },
  ]);
};
