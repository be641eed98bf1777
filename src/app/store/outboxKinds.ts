import { outboxSettings } from '@/account/settingsInCloud';
import { outboxHints } from '@/chart/hints/hintsState';
import { outboxShares } from '@/content/items/shares/sharesCloud';
import { outboxHomeHarbor } from '@/content/places/homeHarbor/deleteHomeHarbor';
import { outboxPlaces } from '@/content/places/placesCloud';
import { outboxRoutes } from '@/content/routes/routesCloud';
import { outboxTracks } from '@/content/tracks/tracksCloud';
import type { OutboxKind } from '@/core/outbox/outboxKinds';
import { outboxDevices } from '@/devices/registry/devicesCloud';
import { outboxPairing } from '@/devices/registry/pairing/pairingCloud';

/** Everything of the user's that reaches the cloud through the outbox, a line for each kind. */
export const outboxKinds: OutboxKind[] = [
  outboxPlaces,
  outboxRoutes,
  outboxTracks,
  outboxShares,
  outboxHomeHarbor,
  outboxSettings,
  outboxHints,
  outboxDevices,
  outboxPairing,
];
