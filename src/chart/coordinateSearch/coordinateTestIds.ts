/*
 * Builds the test IDs of the coordinate search from the format, the variant and the element, so
 * that components and tests can share one spelling.
 */
import { COORDINATES_MODE, type CoordinatesMode, type CoordinatesVariant } from '@/measures/coordinates';

const FORMAT_NAMES = {
  [COORDINATES_MODE.DECIMAL]: 'DECIMAL',
  [COORDINATES_MODE.DDM]: 'DDM',
  [COORDINATES_MODE.DMS]: 'DMS',
};
/** The fraction of decimal degrees bears the name of the minutes. */
const BOX_NAMES = ['DEGREE', 'MINUTE', 'SECOND'];

const idOf = (format: CoordinatesMode, variant: CoordinatesVariant, element: string) =>
  `SearchByCoordinates/${FORMAT_NAMES[format]}_${variant.toUpperCase()}_${element}`;

/**
 * For DMS, latitude and 1 this gives SearchByCoordinates/DMS_LATITUDE_MINUTE_INPUT; at counts from
 * 0 and has names up to 2.
 */
export const boxTestID = (format: CoordinatesMode, variant: CoordinatesVariant, at: number) =>
  idOf(format, variant, `${BOX_NAMES[at]}_INPUT`);
export const directionTestID = (format: CoordinatesMode, variant: CoordinatesVariant) =>
  idOf(format, variant, 'DIRECTION_BUTTON');

export const CoordinatesSearchTypeToggle = {
  COORDINATE_SWITCHER: 'CoordinatesSearchTypeToggle/COORDINATE_SWITCHER',
} as const;
export const CoordinatesSearchTopControls = {
  BACK_BUTTON: 'CoordinatesSearchTopControls/BACK_BUTTON',
  OK_BUTTON: 'CoordinatesSearchTopControls/OK_BUTTON',
} as const;
