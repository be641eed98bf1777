/*
 * Holds fixed colours and derives a few from them by darkening, lightening or changing the alpha.
 * The derived ones are computed once, while the module loads, so the helpers and each base colour
 * must stand above the constants that use them. Changing a base colour changes its derivatives
 * too.
 */
import Color from 'color';

type Colour = ReturnType<typeof Color>;

/**
 * Number drops a trailing zero, so 90.0 is written as 90.
 */
const toOneDecimal = (value = 0) => Number(value.toFixed(1));

/** The library's own text keeps what floating point adds to the hue, and some parsers refuse that. */
const hsl = (colour: Colour) => {
  const [hue, saturation, lightness] = colour.hsl().array();
  return `hsl(${toOneDecimal(hue)}, ${toOneDecimal(saturation)}%, ${toOneDecimal(lightness)}%)`;
};
/**
 * The ratio is a share of the present lightness, not points: #1882F9 has about 53.5%, so 0.2
 * darkens it to 42.8% and lightens it to 64.2%.
 */
const darken = (colour: string, ratio: number) => hsl(Color(colour).darken(ratio));
const lighten = (colour: string, ratio: number) => hsl(Color(colour).lighten(ratio));
/**
 * Sets the alpha rather than multiplying it, and keeps red, green and blue.
 */
const atAlpha = (colour: string, alpha: number) => Color(colour).alpha(alpha).string();

export const mainColor = '#3C3C3C';
export const defaultPrimaryColor = '#1882F9';
export const darkPrimaryColor = darken(defaultPrimaryColor, 0.2);
export const defaultAccentColor = '#1882F9';
export const darkAccentColor = darken(defaultAccentColor, 0.2);
export const primaryBackgroundColor = '#FFFFFF';
export const transparentPrimaryBackgroundColor = atAlpha(primaryBackgroundColor, 0);
export const darkBackgroundColor = '#4A4747';
export const transparentDarkBackgroundColor = atAlpha(darkBackgroundColor, 0);
export const linearBackgroundSolid = atAlpha('#000000', 0.4);
/**
 * The same black as the solid one, so a fade between the two changes only the opacity.
 */
export const linearBackgroundTransparent = atAlpha(linearBackgroundSolid, 0);
export const secondaryBackgroundColor = darken('#FFFFFF', 0.1);
export const lightBackgroundColor = lighten(defaultPrimaryColor, 0.2);
export const dangerColor = '#F00521';
export const darkDangerColor = darken(dangerColor, 0.2);
export const accountManagementBackgroundColor = '#E5E5E5';
export const primaryTextColor = '#272727';
export const secondaryTextColor = '#8A8A8A';
export const errorTextColor = '#DB4437';
export const dividerColor = 'rgba(0, 0, 0, 0.12)';
export const borderColor = '#DDD';
export const disabledTextColor = '#BDBDBD';
export const lightInputBackgroundColor = 'rgba(0,0,0,0.04)';
export const lightIconColor = '#DBDBDB';
export const facebookBlueColor = '#3B5998';
export const blueGrey50Color = 'rgba(213,213,213, 0.5)';
export const blueGrey300Color = '#90A4AE';
export const blueGrey700Color = '#455A64';
export const grey900Color = '#212121';
export const greyStrokeColor = '#D5D5D5';
export const grey30 = '#CCCCCC';
export const whiteTranslucentColor = 'rgba(255, 255, 255, 0.65)';
export const transparentColor = 'rgba(255, 255, 255, 0)';
export const blackColor = '#000';
export const whiteColor = '#FFF';
export const yellowColor = '#EBBD02';
export const orangeColor = '#F57F17';
/**
 * The orange above with alpha 80 in hex, 128 of 255, or about half.
 */
export const disabledOrangeColor = '#F57F1780';
export const redColor = '#F00521';
export const blueColor = '#2196F3';
export const blackTranslucentColor = 'rgba(17, 17, 17, 0.3)';
export const green = '#9FD400';
