import bold from '@assets/fonts/web/NotoSansDisplay-Bold.woff2';
import medium from '@assets/fonts/web/NotoSansDisplay-Medium.woff2';
import regular from '@assets/fonts/web/NotoSansDisplay-Regular.woff2';
import semiBold from '@assets/fonts/web/NotoSansDisplay-SemiBold.woff2';
import extraCondensedBlack from '@assets/fonts/web/NotoSansDisplayExtraCondensed-Black.woff2';
import semiCondensedBold from '@assets/fonts/web/NotoSansDisplaySemiCondensed-Bold.woff2';
import semiCondensedMedium from '@assets/fonts/web/NotoSansDisplaySemiCondensed-Medium.woff2';
import type { TextFace } from './textFaces';

/** The same faces, cut and compressed by `npm run build:fonts`. */
export const textFaces: Readonly<Record<TextFace, string>> = {
  'NotoSansDisplay-Regular': regular,
  'NotoSansDisplay-Medium': medium,
  'NotoSansDisplay-SemiBold': semiBold,
  'NotoSansDisplay-Bold': bold,
  'NotoSansDisplaySemiCondensed-Medium': semiCondensedMedium,
  'NotoSansDisplaySemiCondensed-Bold': semiCondensedBold,
  'NotoSansDisplayExtraCondensed-Black': extraCondensedBlack,
};
