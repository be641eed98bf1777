import { hintsMiddleware } from '@/chart/hints/hintsMiddleware';
import { downloaderMiddleware } from '@/content/items/downloader/downloader';
import { screenAwaking } from '@/core/deviceState/screenAwaking';
import type { AppMiddleware } from '@/core/store/types';
import { appRating } from '@/settings/rating/appRating';
import { nps } from '@/settings/rating/nps';
import { exceptionTracking } from '@/telemetry/exceptionTracking';
import { deepLinkNavigationMiddleware } from '../incomingLinks/deepLinkNavigation';

/** Stands where an owner isn't built yet, and lets everything pass. */
const awaited = (): AppMiddleware => () => (next) => next;

/** Every action passes them in this order. */
export const middlewareList: AppMiddleware[] = [
  /* attributeTracking */ awaited(),
  appRating,
  deepLinkNavigationMiddleware,
  /* segmentTracking */ awaited(),
  exceptionTracking,
  screenAwaking,
  hintsMiddleware,
  nps,
  /* places: analytics of selected places */ awaited(),
  /* breadcrumbsMiddleware */ awaited(),
  downloaderMiddleware,
  /* zorvikUploadMiddleware */ awaited(),
  /* connectedDeviceSoftwareUpdateMiddleware */ awaited(),
];
