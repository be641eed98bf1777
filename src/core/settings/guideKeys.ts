/** The application's guides to a chartplotter, by the part of it that each explains. */
const GUIDE_KEYS = [
  'chart',
  'tracks',
  'instrumentsBar',
  'waypointsRoutes',
  'sideScan',
  'downScan',
  'audioController',
  'radar',
  'ipCamera',
  'instruments',
  'echo',
  'autopilotController',
  'tidesAndCurrents',
] as const;
export type GuideKey = (typeof GUIDE_KEYS)[number];
