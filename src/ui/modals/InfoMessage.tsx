import { useEffect, useState } from 'react';
import { platform } from '@/platform';
import { localNotification } from '@/telemetry/notifications';
import { GenericModal } from './cards/GenericModal';
import type { InfoMessageParams } from './modalParams';

const isSeen = ({ showInBackground }: InfoMessageParams) =>
  !showInBackground || platform().appState.isActive();

/**
 * A message with buttons. For a user who has another application in front a notification takes its place, if the
 * message wants it; coming back shows nothing more.
 */
export const InfoMessage = ({ params }: { params: InfoMessageParams }) => {
  // Decided as the message opens, whatever happens later.
  const [opening, setOpening] = useState(() => ({ params, isSeen: isSeen(params) }));
  if (opening.params !== params) {
    setOpening({ params, isSeen: isSeen(params) });
  }

  useEffect(() => {
    if (!opening.isSeen) {
      localNotification(opening.params.label ?? '', opening.params.description ?? '');
    }
  }, [opening]);

  if (!opening.isSeen) return null;
  const { label, description, extraButtons, verticalAlignment } = params;
  return <GenericModal {...{ title: label, description, extraButtons, verticalAlignment }} />;
};
