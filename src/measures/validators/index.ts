export { transformAndValidateGeoLocation } from './geoLocation';
export * from './texts';
export {
  isNumeric,
  isUndefined,
  validateGeometry,
  validateLocation,
  validateLocationObject,
  validateText,
} from './values';
