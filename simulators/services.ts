/*
 * Puts together the table in which the server looks up who answers a request. The key is the first
 * part of the path, and the handler gets the rest: `/items/api/v2/places` goes to `items` with
 * `/api/v2/places`. Unless a file of the built application answers first, a call to one of these
 * is logged, can be given orders, and gets no answer while the boat is without internet and the
 * path doesn't count as on board. A name without an entry falls through to the application's page
 * or a refusal. `simulators` and `chart-files` would never be reached here, as the server takes
 * them before.
 */
import { accountService } from './accountService/accountService';
import type { ChartServices } from './chart/chartServices';
import { withAddresses } from './cloud/addresses';
import { bookmarkRoutes } from './cloud/bookmarkRoutes';
import type { Cloud } from './cloud/cloud';
import { deviceRoutes } from './cloud/deviceRoutes';
import { fileRoutes } from './cloud/fileRoutes';
import { itemRoutes } from './cloud/itemRoutes';
import { publicPlaceRoutes } from './cloud/publicPlaces/publicPlaceRoutes';
import { REMOTE_CONFIG } from './cloud/remoteConfig';
import { invitationRoutes } from './cloud/sharing/invitationRoutes';
import { shareRoutes } from './cloud/sharing/shareRoutes';
import { signInRoutes } from './cloud/signInRoutes';
import { supportRoutes } from './cloud/supportRoutes';
import { userRoutes } from './cloud/userRoutes';
import { cruisingGuide } from './cruisingGuide';
import { devicePairing } from './devicePairing';
import { addressFinder, geocoder } from './geocoder';
import { refuse } from './http/refusal';
import { type Handler, serve } from './http/routes';
import { shortLinks } from './links';
import { reportStorage } from './reportStorage';
import { router } from './router/router';
import { sensorLogs } from './sensorLogs';
import { socialNetwork } from './socialNetwork';
import { softwareUpdates } from './softwareUpdates';
import type { Traffic } from './traffic/traffic';
import { trafficAccountRoutes, vesselSearch } from './traffic/trafficRoutes';
import { tripData } from './trips/tripData';
import { marineForecast } from './weather/marineForecast';
import { pointForecast } from './weather/pointForecast';
import { weatherMaps } from './weather/weatherMaps';
import { documents, newsletterForms, videoPictures, videos, webSites } from './webSites';

/**
 * One handler for all that the application calls on the item service. The lists share one space of
 * paths, so a new route has to differ in method or path from those of the other lists. Of the
 * chart services only the chart itself is needed, for public places and bookmarks.
 */
const itemService = (cloud: Cloud, { chart }: ChartServices, traffic: Traffic) =>
  serve([
    ...signInRoutes(cloud),
    ...userRoutes(cloud),
    ...supportRoutes(cloud),
    ...itemRoutes(cloud),
    ...fileRoutes(cloud),
    ...deviceRoutes(cloud),
    ...invitationRoutes(cloud),
    ...shareRoutes(cloud),
    ...publicPlaceRoutes(cloud, chart),
    ...bookmarkRoutes(cloud, chart),
    ...trafficAccountRoutes(cloud, traffic),
  ]);

/**
 * Not the same as leaving the name out of the table: the call is still logged and can still be
 * given orders, and it ends in a refusal instead of the application's page.
 */
const notPlayedYet: Handler = () => refuse('NOT_IMPLEMENTED');

/** Takes what comes; the log of requests shows it. */
const accept: Handler = () => new Response(null, { status: 204 });

/** The first part of a path names the host that the application would call. */
export const createServices = (
  cloud: Cloud,
  chart: ChartServices,
  traffic: Traffic,
): Partial<Record<string, Handler>> => ({
  items: withAddresses(itemService(cloud, chart, traffic)),
  'remote-config': () => Response.json(REMOTE_CONFIG),
  // The body says nothing. What varies is whether an answer comes at all, since `underOrders`
  // gives up before this is called when the boat has no internet, unless the path counts as on
  // board.
  reachability: () => Response.json({}),
  'account-service': accountService(cloud),
  'social-network': socialNetwork(cloud),
  links: shortLinks(cloud.database),
  'chart-engine': chart.engines.answer,
  'chart-maps': chart.mapServer,
  'chart-proxy': chart.onlineTides,
  maps: serve([...chart.features, ...weatherMaps]),
  geocoder: geocoder(chart.chart),
  nominatim: addressFinder(chart.chart),
  met: pointForecast,
  'marine-forecast': marineForecast(chart.chart),
  'cruising-guide': cruisingGuide(chart.chart),
  router: router(chart.chart),
  traffic: vesselSearch(cloud, traffic),
  'trip-data': tripData(cloud),
  videos,
  'video-pictures': videoPictures,
  documents,
  sites: webSites(cloud),
  newsletters: newsletterForms(cloud),
  'sensor-logs': sensorLogs(cloud),
  'report-storage': reportStorage,
  'device-pairing': devicePairing(cloud),
  analytics: accept,
  'crash-reports': accept,
  marketing: accept,

  assets: notPlayedYet,
  gateway: notPlayedYet,
  tracks: notPlayedYet,
  upload: notPlayedYet,
  updates: softwareUpdates,
  'updates-bucket': softwareUpdates,
  'updates.WEB.json': softwareUpdates,
});
