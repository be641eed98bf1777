import { createServedEngine } from './chartEngine/servedEngine';
import type { Files } from './files/files';
import type { SendHttp } from './http/http';
import { impatient } from './http/impatient';
import type { Identity } from './identity/identity';
import type { KeyValueStore } from './keyValue/keyValue';
import type { Links } from './links/links';
import { createMarketing } from './marketing/marketing';
import type { Platform } from './platform';
import { createRemoteConfig } from './remoteConfig/remoteConfig';
import { createServiceLinks } from './serviceLinks/serviceLinks';
import { createTelemetry } from './telemetry/createTelemetry';

/** Addresses of the services that stand behind a facility. */
export interface ServiceAddresses {
  /** Of the simulated boat, for a page that is being developed. */
  boat?: string | undefined;
  chartEngine: string;
  remoteConfig: string;
  referralLinks: string;
  dynamicLinks: string;
  events: string;
  errors: string;
  /** The social network's page that asks a member, and the name under which the application is known there. */
  socialNetwork: { dialog: string; applicationId: string };
}

type ServiceFacilities = Pick<
  Platform,
  'chartEngine' | 'files' | 'remoteConfig' | 'marketing' | 'referralLinks' | 'dynamicLinks' | 'telemetry'
>;

interface OwnFacilities {
  files: Files;
  http: SendHttp;
  identity: Identity;
  keyValue: KeyValueStore;
  links: Links;
}

/** The facilities that are a service on the network, the same on every device. */
export const serviceFacilities = (
  addresses: ServiceAddresses,
  { files, http, identity, keyValue, links }: OwnFacilities,
): ServiceFacilities => ({
  ...createServedEngine({ address: addresses.chartEngine, files, http, identity }),
  remoteConfig: createRemoteConfig(addresses.remoteConfig, impatient(http), keyValue),
  marketing: createMarketing(impatient(http)),
  referralLinks: createServiceLinks(addresses.referralLinks, { links, http }),
  dynamicLinks: createServiceLinks(addresses.dynamicLinks, { links, http }),
  telemetry: createTelemetry(addresses, { http, keyValue }),
});
