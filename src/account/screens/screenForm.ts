/*
 * Chooses text variants by the room a screen has. `useScreenForm` reads orientation and device
 * from the store, and the two functions below turn its result into a variant.
 */
import { Dimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import { TextVariant } from '@/design';

export const LITTLE_SCREEN_HEIGHT = 670;
export const getIsLittleScreen = () => Dimensions.get('window').height < LITTLE_SCREEN_HEIGHT;

/** What the texts of a screen have room for. */
export interface ScreenForm {
  isLandscape: boolean;
  isPhoneLandscape: boolean;
}

export const useScreenForm = (): ScreenForm => {
  const isLandscape = useSelector(getIsLandscape);
  const isTablet = useSelector(getIsTablet);
  return { isLandscape, isPhoneLandscape: isLandscape && !isTablet };
};

/**
 * An upright window 669 points high gets the small text, one of 670 the regular. A tablet on its
 * side keeps the regular text whatever its height.
 */
export const textVariantFor = ({ isLandscape, isPhoneLandscape }: ScreenForm) =>
  isPhoneLandscape || (!isLandscape && getIsLittleScreen())
    ? TextVariant.Label1Regular
    : TextVariant.BodyRegular;

export const titleVariantFor = ({ isPhoneLandscape }: ScreenForm) =>
  isPhoneLandscape ? TextVariant.Subtitle1Semibold : TextVariant.Display5;
