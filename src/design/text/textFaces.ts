/*
 * Gathers the font files under the names that styles use as `fontFamily`. A web build resolves
 * `textFaces.web.ts` in its place, which holds the same names with other files.
 */
import extraCondensedBlack from '@assets/fonts/NotoSansDisplayExtraCondensed-Black.ttf';
import semiCondensedBold from '@assets/fonts/NotoSansDisplaySemiCondensed-Bold.ttf';
import semiCondensedMedium from '@assets/fonts/NotoSansDisplaySemiCondensed-Medium.ttf';
import regular from '@expo-google-fonts/noto-sans-display/400Regular/NotoSansDisplay_400Regular.ttf';
import medium from '@expo-google-fonts/noto-sans-display/500Medium/NotoSansDisplay_500Medium.ttf';
import semiBold from '@expo-google-fonts/noto-sans-display/600SemiBold/NotoSansDisplay_600SemiBold.ttf';
import bold from '@expo-google-fonts/noto-sans-display/700Bold/NotoSansDisplay_700Bold.ttf';

/** The faces of all text, by the names under which styles ask for them. */
export const textFaces = {
  'NotoSansDisplay-Regular': regular,
  'NotoSansDisplay-Medium': medium,
  'NotoSansDisplay-SemiBold': semiBold,
  'NotoSansDisplay-Bold': bold,
  'NotoSansDisplaySemiCondensed-Medium': semiCondensedMedium,
  'NotoSansDisplaySemiCondensed-Bold': semiCondensedBold,
  'NotoSansDisplayExtraCondensed-Black': extraCondensedBlack,
};
/**
 * Derived from the keys above, and the web's record is typed by it: a face added here has to be
 * added there too, or the types no longer match.
 */
export type TextFace = keyof typeof textFaces;
