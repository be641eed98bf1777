export { transformAndValidateGeoLocation } from './geoLocation';
export * from './records';
export * from './texts';
export {
  isNumeric,
  isUndefined,
  validateGeometry,
  validateLocation,
  validateLocationObject,
  validateText,
} from './values';
