import { getImportedGPXFile } from '@/content/items/exchange/importedFile';
import { isUniversalLink, parseUrl, pathOfUniversalLink } from '@/core/links/addresses';
import { setDeepLinking } from '@/core/links/deepLinking';
import { store } from '@/core/store/holder';
import { analyticsException } from '@/core/telemetry/reports';
import { type LinkParameters, platform } from '@/platform';
import { findDeviceLink, findPath, type LinkRoute } from './linkRoutes';

export type LinkSource = 'system' | 'branch' | 'firebase';

const textOf = (link: string | LinkParameters): string => {
  const text = typeof link === 'string' ? link : (link.url ?? link.$canonical_url);
  return typeof text === 'string' ? text : '';
};

const decoded = (text: string): string => {
  try {
    return decodeURIComponent(text);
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

/** Opens the screen of a link as soon as it can be shown. One that nobody knows opens nothing. */
const openRow = (row: LinkRoute | undefined, url: string, isDeferred: boolean) => {
  if (!row) {
    return;
  }
  const { routeName, requiresLogIn, resetStack, linkType } = row;
  const link = { ...row.path.match(url), requiresLogIn, resetStack, ...(linkType && { linkType }), url };
  platform().splash.hide();
  store().dispatch(setDeepLinking({ ...link, linkParams: link }, routeName, isDeferred));
};

/** The file behind a link that hands one over, as each system names it. */
const handedFile = (text: string): string | undefined => {
  if (platform().device.os === 'ios') {
    const path = pathOf(decoded(text));
    return path && /\.gpx$/i.test(path) ? path : undefined;
  }
  // As it came: Android knows a file by no other address.
  return text.startsWith('content:/') ? text : undefined;
};

const openText = (text: string, isDeferred: boolean, source: LinkSource) => {
  const address = decoded(text.replaceAll('+', ' '));
  const path = pathOf(address);
  const file = handedFile(text);
  // A device writes the name and password of its Wi-Fi as they are, with every sign that means something in other links.
  const written = isUniversalLink(text) ? pathOfUniversalLink(text) : '';
  const deviceLink = findDeviceLink(written);
  if (file) {
    store().dispatch(getImportedGPXFile(file));
  } else if (deviceLink) {
    openRow(deviceLink, written, isDeferred);
  } else if (!address) {
    analyticsException(new Error(`Unhandled deep link ${address} from ${source}`));
  } else if (!path) {
    analyticsException(new Error(`No path found in deep link ${address} from ${source}`));
  } else {
    const url = cleanFBUrl(unwrapFragment(address, path));
    openRow(findPath(url), url, isDeferred);
  }
};

/** Where every link comes in, whatever brought it. */
export const handleOpenURL = (
  link: string | LinkParameters,
  isDeferred = false,
  source: LinkSource = 'system',
) => {
  const text = textOf(link);
  const mayWrap = source === 'system' && typeof link === 'string' && link.includes('canonical_url');
  openText((mayWrap && parseUrl(text).$canonical_url) || text, isDeferred, source);
};
