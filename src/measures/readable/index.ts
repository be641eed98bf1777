export * from './dates';
export * from './durations';
export * from './groupTitles';
export * from './lengths';
export * from './listRows';
export { formatNumber, readNumber } from './numbers';
export * from './positions';
export {
  getPlaceSubtitle,
  getRouteSubtitle,
  getSubtitleDate,
  getSubtitleDeparture,
  getSubtitleDepth,
  getSubtitleDistance,
  getSubtitleGazetteer,
  getTrackSubtitle,
} from './subtitles';
export * from './words';
