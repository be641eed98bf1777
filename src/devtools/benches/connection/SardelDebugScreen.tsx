/*
 * Lets a developer find the hubs and hand them to the watch by hand. The running link is kept in
 * state and decides which buttons work; its callbacks fill in the status and the services shown.
 */
import { useEffect, useState } from 'react';
import { redact } from '@/core/telemetry/redact';
import { WatchStatus } from '@/devices/watch/SardelService';
import type { NearbyService } from '@/platform/nearbyServices/nearbyServices';
import { PaperActivityIndicator, PaperText } from '@/ui/paper';
import { BenchButton } from '../../panels/BenchButton';
import { BenchScreen } from '../../panels/BenchScreen';
import { handHubsToWatch } from './handHubsToWatch';

/** Some sums of what is known have no name. */
const nameOf = (status: number) =>
  Object.entries(WatchStatus).find(([, value]) => value === status)?.[0] ?? status;

/** Shows which hubs of displays there are, and hands them to the watch. */
const SardelDebugScreen = () => {
  const [link, setLink] = useState<ReturnType<typeof handHubsToWatch>>();
  // Each new status renders the screen again, and only then is link.isReady() asked anew for the
  // update button.
  const [status, setStatus] = useState<number>(WatchStatus.Unknown);
  const [services, setServices] = useState<readonly NearbyService[]>([]);
  // Stops the link when it is replaced or the screen closes, so the Stop button only has to clear
  // the state. Before the first start there is nothing to stop.
  useEffect(() => () => link?.stop(), [link]);
  return (
    <BenchScreen>
      <PaperText>{`Watch status: ${nameOf(status)}`}</PaperText>
      <BenchButton
        label="Start"
        disabled={link !== undefined}
        onPress={() => setLink(handHubsToWatch({ onStatus: setStatus, onServices: setServices }))}
      />
      <BenchButton label="Stop" disabled={!link} onPress={() => setLink(undefined)} />
      <BenchButton label="Update services to watch" disabled={!link?.isReady()} onPress={link?.handOver} />
      {link ? <PaperActivityIndicator /> : null}
      {services.map((service) => (
        <PaperText key={service.name} selectable>
          {JSON.stringify(redact(service))}
        </PaperText>
      ))}
    </BenchScreen>
  );
};
export default SardelDebugScreen;
