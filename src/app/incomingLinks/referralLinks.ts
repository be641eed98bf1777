import { brandEnvMappingToDynamicLinksRootDomains } from '@/core/config/edition';
import { devLog, devWarn } from '@/core/liveLog/developmentLog';
import { analyticsException } from '@/core/telemetry/reports';
import { platform } from '@/platform';
import { openLink } from './openLink';

/** Hands every link of the referral service on. Returns how to stop. */
export const initializeBranch = () =>
  platform().referralLinks.subscribe((error, parameters, address) => {
    if (error) {
      devLog('Branch error:', error);
      analyticsException(new Error(`Branch error: ${error}`));
    }
    if (!parameters) {
      devWarn('Branch params are empty:', address);
      return;
    }
    const { $canonical_url: canonical, '+non_branch_link': other } = parameters;
    if (parameters['+clicked_branch_link']) {
      if (typeof canonical === 'string') {
        openLink(canonical, false, 'branch');
      } else {
        devWarn('Branch non-branch link: no canonical_url found in params');
      }
    }
    if (typeof other === 'string') {
      openLink(other, false, 'branch');
    }
  });

interface SharedContent {
  id?: string;
  title?: string;
  description?: string;
  imageUrl?: string;
  screen?: string;
  type?: string;
  customData?: { brand?: string } & Record<string, unknown>;
}

const BRAND_PATHS: Record<string, string> = {
  dovrak: 'dovrak-homepage',
  brivel: 'brivel-homepage',
  caldrin: 'caldrin-yachting-homepage',
  tovric: 'tovric-homepage',
};
const getBrandDomain = (brand = '') => BRAND_PATHS[brand.toLowerCase()] ?? 'dovrak-homepage';

/** Makes the short link under which an item is shared. */
export const createBranchLink = async (content: SharedContent): Promise<string> => {
  const { id, title = '', description = '', imageUrl = '', screen, type, customData } = content;
  const data = { screen, id, type, ...customData };
  const address = [
    brandEnvMappingToDynamicLinksRootDomains.Orvane,
    getBrandDomain(customData?.brand),
    screen,
    id,
  ]
    .filter((piece) => piece !== undefined)
    .join('/');
  try {
    const { url } = await platform().referralLinks.create({
      content: {
        identifier: id || `content_${Date.now()}`,
        locallyIndex: true,
        title,
        contentDescription: description,
        contentImageUrl: imageUrl,
        contentMetadata: data,
      },
      properties: { feature: 'share', channel: 'app', stage: 'production', data },
      control: { $desktop_url: address, $fallback_url: address, $deeplink_path: screen },
    });
    return url;
  } catch (error) {
    devLog('Branch link creation error:', error);
    analyticsException(new Error(`Branch link creation failed: ${error}`));
    throw error;
  }
};
export const createDualLinks = createBranchLink;
