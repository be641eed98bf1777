import type { TextLookup } from '@/i18n/texts';
import type { DistanceUnit, TemperatureUnit } from '../units';

/** Metres that a wave must exceed to be called so. */
export const WEATHER_WAVES_HEIGHT = { SPRAY: 2, CRESTS: 1, SOME: 0.5, RIPPLES: 0.1 } as const;

/** A category's id is the key of its name. */
export const getCategoryName = (categoryId: string, texts: TextLookup): string => texts.lookUp(categoryId);

export const getTemperatureUnit = (unit: TemperatureUnit, texts: TextLookup): string =>
  texts.t(`temp_${unit}`);

export const getUnitAbbreviation = (unit: DistanceUnit, texts: TextLookup): string =>
  texts.t(`unit_abbreviation_${unit}`);

/** The type comes as the tide forecast gives it: "HIGH", "LOW". */
export const getTideType = (type: string, texts: TextLookup): string => texts.lookUp(`tide_${type}`);

/** The look of the sea for a wave height in metres. */
export const getWaveStateString = (height: number, texts: TextLookup): string => {
  const { SPRAY, CRESTS, SOME, RIPPLES } = WEATHER_WAVES_HEIGHT;
  if (height > SPRAY) {
    return texts.t('waves_spray');
  }
  if (height > CRESTS) {
    return texts.t('waves_crests');
  }
  if (height > SOME) {
    return texts.t('waves_some');
  }
  return texts.t(height > RIPPLES ? 'waves_ripples' : 'waves_smooth');
};
