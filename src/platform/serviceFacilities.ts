import type { SendHttp } from './http/http';
import { impatient } from './http/impatient';
import type { KeyValueStore } from './keyValue/keyValue';
import type { Links } from './links/links';
import { createMarketing } from './marketing/marketing';
import type { Platform } from './platform';
import { createRemoteConfig } from './remoteConfig/remoteConfig';
import { createServiceLinks } from './serviceLinks/serviceLinks';
import { createTelemetry } from './telemetry/telemetry';

/** Addresses of the services that stand behind a facility. */
export interface ServiceAddresses {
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
  'remoteConfig' | 'marketing' | 'referralLinks' | 'dynamicLinks' | 'telemetry'
>;

/** The facilities that are a service on the network, the same on every device. */
export const serviceFacilities = (
  addresses: ServiceAddresses,
  { http, keyValue, links }: { http: SendHttp; keyValue: KeyValueStore; links: Links },
): ServiceFacilities => ({
  remoteConfig: createRemoteConfig(addresses.remoteConfig, impatient(http), keyValue),
  marketing: createMarketing(impatient(http)),
  referralLinks: createServiceLinks(addresses.referralLinks, { links, http }),
  dynamicLinks: createServiceLinks(addresses.dynamicLinks, { links, http }),
  telemetry: createTelemetry(addresses, http),
});
