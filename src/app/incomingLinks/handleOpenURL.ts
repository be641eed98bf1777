import { getImportedGPXFile } from '@/content/items/exchange/importedFile';
import { isUniversalLink, parseUrl, pathOfUniversalLink } from '@/core/links/addresses';
import { setDeepLinking } from '@/core/links/deepLinking';
import { store } from '@/core/store/holder';
import { analyticsException } from '@/core/telemetry/reports';
import { type LinkParameters, platform } from '@/platform';
import { findPath } from './linkRoutes';

export type LinkSource = 'system' | 'branch' | 'firebase';

const textOf = (link: string | LinkParameters): string => {
  const text = typeof link === 'string' ? link : (link.url ?? link.$canonical_url);
  return typeof text === 'string' ? text : '';
};

const decodeURL = (text: string): string => {
  try {
    return decodeURIComponent(text.replaceAll('+', ' '));
  } catch {
    // Broken percent-encoding: there is nothing to open.
    return '';
  }
};

const pathOf = (address: string): string | undefined =>
  isUniversalLink(address) ? pathOfUniversalLink(address) : address.split(':/')[1];

/** Web applications carry their own path in the fragment. */
const unwrapFragment = (address: string, path: string) =>
  path.split(address.includes('/#!!/') ? '#!!' : '#!')[1] || path;

const cleanFBUrl = (path: string) => path.split('&fbclid')[0] ?? path;

/** Opens the screen that a path names, as soon as it can be shown. An unknown path opens nothing. */
const LinkRoutes = (path: string, isDeferred: boolean) => {
  const url = cleanFBUrl(path);
  const row = findPath(url);
  if (!row) {
    return;
  }
  const { routeName, requiresLogIn, resetStack, linkType } = row;
  const link = { ...row.path.match(url), requiresLogIn, resetStack, ...(linkType && { linkType }), url };
  platform().splash.hide();
  store().dispatch(setDeepLinking({ ...link, linkParams: link }, routeName, isDeferred));
};

/** The file behind a link that hands one over, as each system names it. */
const handedFile = (text: string, path: string): string | undefined => {
  if (platform().device.os === 'ios') {
    return /\.gpx$/i.test(path) ? path : undefined;
  }
  // As it came: Android knows a file by no other address.
  return text.startsWith('content:/') ? text : undefined;
};

/** Where every link comes in, whatever brought it. */
export const handleOpenURL = (
  link: string | LinkParameters,
  isDeferred = false,
  source: LinkSource = 'system',
) => {
  const address = decodeURL(textOf(link));
  if (!address) {
    analyticsException(new Error(`Unhandled deep link ${address} from ${source}`));
    return;
  }
  if (source === 'system' && typeof link === 'string' && link.includes('canonical_url')) {
    const canonical = parseUrl(link).$canonical_url;
    if (canonical) {
      handleOpenURL(canonical, isDeferred, source);
      return;
    }
  }
  const path = pathOf(address);
  if (!path) {
    analyticsException(new Error(`No path found in deep link ${address} from ${source}`));
    return;
  }
  const routingPath = unwrapFragment(address, path);
  const file = handedFile(textOf(link), routingPath);
  if (file) {
    store().dispatch(getImportedGPXFile(file));
  } else {
    LinkRoutes(routingPath, isDeferred);
  }
};
