/*
 * Lists the face, size and letter spacing of every text variant. `createTextStyles` takes an entry
 * as it stands for a style, so each field must be a valid text style property. The record is keyed
 * by `TextVariant`, so a variant without an entry fails the type check.
 */
import type { TextVariant } from './TextVariant';
import type { TextFace } from './textFaces';

interface Typography {
  /**
   * Limited to the known faces, so a misspelt name is caught by the type check.
   */
  fontFamily: TextFace;
  fontSize: number;
  letterSpacing: number;
}

/**
 * Letter spacing is 0 unless given: `BodyMedium` and `Button` share face and size and differ only
 * in the 0.4 of the latter.
 */
const type = (fontFamily: TextFace, fontSize: number, letterSpacing = 0): Typography => ({
  fontFamily,
  fontSize,
  letterSpacing,
});

/** The face carries the weight, and the line height is the face's own. */
export const typography: Readonly<Record<TextVariant, Typography>> = {
  Display1: type('NotoSansDisplaySemiCondensed-Bold', 76),
  Display2: type('NotoSansDisplaySemiCondensed-Bold', 57),
  Display3: type('NotoSansDisplaySemiCondensed-Bold', 42),
  Display4: type('NotoSansDisplaySemiCondensed-Bold', 32),
  Display5: type('NotoSansDisplaySemiCondensed-Bold', 24),
  Display6: type('NotoSansDisplayExtraCondensed-Black', 16),
  Header1: type('NotoSansDisplaySemiCondensed-Bold', 22),
  Subtitle1Regular: type('NotoSansDisplay-Regular', 20),
  Subtitle1Semibold: type('NotoSansDisplay-SemiBold', 20),
  Separator: type('NotoSansDisplaySemiCondensed-Medium', 16, 0.4),
  BodyRegular: type('NotoSansDisplay-Regular', 18),
  BodyMedium: type('NotoSansDisplay-Medium', 18),
  BodyBold: type('NotoSansDisplay-Bold', 18),
  Caption: type('NotoSansDisplay-Regular', 14, 0.4),
  Label1Regular: type('NotoSansDisplay-Regular', 16),
  Label1Bold: type('NotoSansDisplaySemiCondensed-Bold', 16, 0.4),
  Label2: type('NotoSansDisplay-Regular', 14, 0.4),
  Button: type('NotoSansDisplay-Medium', 18, 0.4),
};
