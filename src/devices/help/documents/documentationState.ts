import { createAction, createReducer } from '@reduxjs/toolkit';
import { URLS } from '@/core/config';
import type { GuideKey } from '@/core/settings/guideKeys';
import type { RootState } from '@/core/store/types';
import type { TextKey } from '@/i18n/texts';

const DocumentationActionTypes = {
  TRIGGER_DOWNLOAD_QZR_DOCUMENTATION: 'DOCUMENTATION/TRIGGER_DOWNLOAD_QZR_DOCUMENTATION',
  CHANGE_DOCUMENTATION_LINK: 'DOCUMENTATION/CHANGE_DOCUMENTATION_LINK',
  DOCUMENT_OPENED_ANALYTICS: 'DOCUMENTATION/DOCUMENT_OPENED_ANALYTICS',
} as const;
const types = DocumentationActionTypes;

/** Has the guides to the user's chartplotter brought to the phone, to be read at sea. */
export const triggerDownloadQZRDocumentation = createAction(types.TRIGGER_DOWNLOAD_QZR_DOCUMENTATION);
export const changeDocumentationLink = createAction(
  types.CHANGE_DOCUMENTATION_LINK,
  (label: string, link: string) => ({ payload: { label, link } }),
);
export const documentOpenedAnalytics = createAction(types.DOCUMENT_OPENED_ANALYTICS, (label: string) => ({
  payload: { label },
}));

/** Of the thirteen guides the user's settings tell which are new. */
export type QZRDocumentationKey = GuideKey | 'quickGuides';

/** A guide. Its title is English in every language, and tells it from the others. */
export interface QZRDocument {
  label: string;
  key: QZRDocumentationKey;
  /** The maker's file, then the path of the phone's own copy. */
  link: string;
  /** Stands over it. */
  separator?: TextKey;
  noDivider?: boolean;
  leftIcon?: 'info';
  description?: TextKey;
}

const guide = (label: string, key: QZRDocumentationKey, file: string): QZRDocument => ({
  label,
  key,
  link: `${URLS.DOCUMENTS}/qzr/${file}_EN.pdf`,
});

export const QZR_DOCUMENTATION: readonly QZRDocument[] = [
  {
    ...guide('Quick start guide', 'quickGuides', 'QZR_QG'),
    separator: 'user_manual',
    noDivider: true,
    leftIcon: 'info',
    description: 'start_device',
  },
  { ...guide('Chart', 'chart', 'CHART_AG'), separator: 'app_guides' },
  guide('Waypoints & Routes', 'waypointsRoutes', 'WAYPOINTS_ROUTES_AG'),
  guide('Tracks', 'tracks', 'TRACKS_AG'),
  guide('Tides', 'tidesAndCurrents', 'TIDES_AG'),
  guide('Echo', 'echo', 'ECHO_AG'),
  guide('DownScan', 'downScan', 'DOWNSCAN_AG'),
  guide('SideScan', 'sideScan', 'SIDESCAN_AG'),
  guide('Radar', 'radar', 'RADAR_AG'),
  guide('Instruments', 'instruments', 'INSTRUMENTS_AG'),
  guide('Instruments bar', 'instrumentsBar', 'INSTRUMENT_BAR_AG'),
  guide('Autopilot controller', 'autopilotController', 'AUTOPILOT_CONTROLLER_AG'),
  guide('Audio controller', 'audioController', 'AUDIO_CONTROLLER_AG'),
  { ...guide('IP camera', 'ipCamera', 'IP_CAMERA_AG'), noDivider: true },
];

interface DocumentationState {
  qzrDocumentation: readonly QZRDocument[];
}

export const documentationReducer = createReducer<DocumentationState>(
  { qzrDocumentation: QZR_DOCUMENTATION },
  (builder) =>
    builder.addCase(changeDocumentationLink, (state, { payload: { label, link } }) => ({
      qzrDocumentation: state.qzrDocumentation.map((document) =>
        document.label === label ? { ...document, link } : document,
      ),
    })),
);

export const getQZRDocumentation = (state: RootState) => state.documentation.qzrDocumentation;
