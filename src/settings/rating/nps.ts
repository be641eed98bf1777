import { navigationUtils } from '@/core/navigation/navigationUtils';
import type { AppMiddleware, AppThunk, RootState } from '@/core/store/types';
import { segmentTrack } from '@/core/telemetry/reports';
import { t } from '@/i18n/texts';
import { ButtonType } from '@/ui/modals/modalParams';
import { showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import type { TextareaScreenParams } from '@/ui/screens/TextareaScreen';
import { getAppLaunchCount } from './appRatingState';
import {
  closeNPSDialog,
  getCurrentNPS,
  getNPSIdentifiersStatus,
  getNPSLaunchChance,
  NPS_GENERAL,
  NPSConfiguration,
  openNPSDialog,
  type SurveyDefinition,
  setNPS,
  setNPSScore,
} from './npsState';
import { showRateDialog } from './showRateDialog';
import { isUnderWay } from './underWay';

interface LaunchCondition {
  sessionCount: number;
  haveCreatedContent: boolean;
  launchChance: number;
}

/** The first survey that suits this start of the application. */
export const getNPSFromLaunchCondition = (
  surveys: Record<string, SurveyDefinition>,
  { sessionCount, haveCreatedContent, launchChance }: LaunchCondition,
): SurveyDefinition | undefined =>
  Object.values(surveys).find(
    ({ launchCondition }) =>
      launchCondition.launchThreshold < launchChance &&
      launchCondition.sessionCount <= sessionCount &&
      launchCondition.haveCreatedContent === haveCreatedContent,
  );

/** This is asked after every action, and there may be thousands of places: the first one is enough. */
const ownsContent = ({ tracks, routes, places }: RootState) =>
  [tracks.tracks, routes.routes, places.places].some((items) => items.some(({ deleted }) => !deleted));

export const showNPSDialog =
  (survey: SurveyDefinition): AppThunk =>
  (dispatch) => {
    dispatch(setNPS(survey));
    dispatch(openNPSDialog());
  };

const LEAST_LAUNCHES = 5;
const ENABLED = [NPS_GENERAL];

/** Offers the survey once, to somebody who knows the application. */
export const nps: AppMiddleware =
  ({ dispatch, getState }) =>
  (next) =>
  (action) => {
    const result = next(action);
    const state = getState();
    const sessionCount = getAppLaunchCount(state);
    // What was shown is ruled out first: that is the usual case, and costs nothing.
    const isOpen = ENABLED.some((id) => getNPSIdentifiersStatus(state)[id] === false);
    if (sessionCount < LEAST_LAUNCHES || !isOpen || isUnderWay(state)) {
      return result;
    }
    const survey = getNPSFromLaunchCondition(NPSConfiguration, {
      sessionCount,
      haveCreatedContent: ownsContent(state),
      launchChance: getNPSLaunchChance(state),
    });
    if (survey && getNPSIdentifiersStatus(state)[survey.mainIdentifier] === false) {
      dispatch(showNPSDialog(survey));
    }
    return result;
  };

/** Tells the makers what the user thinks. */
export const sendSubmission =
  (feedback?: string): AppThunk =>
  (_dispatch, getState) => {
    const { mainIdentifier, score } = getCurrentNPS(getState());
    segmentTrack('NPS succeeded', {
      analyticsValue: { mainIdentifier, score, ...(feedback && { feedback }) },
    });
  };

const toMap = () => navigationUtils.navigate('MapWrapperScreen');

const confirmDiscard = () =>
  showModal(ModalType.InfoMessage, undefined, {
    label: t('are_you_sure'),
    description: t('nps_cancel_feedback_popup_subtitle'),
    extraButtons: [
      { type: ButtonType.CLOSE, buttonText: t('cancel') },
      { type: ButtonType.ACTION, buttonText: t('delete'), action: toMap },
    ],
  });

const writeFeedback = (): AppThunk => (dispatch) => {
  const params: TextareaScreenParams = {
    label: t('nps_feedback_title'),
    placeHolder: t('nps_text_input'),
    defaultValue: '',
    isEditMode: true,
    primaryActionLabel: t('send'),
    primaryAction: (text) => {
      dispatch(sendSubmission(text));
      toMap();
    },
    secondaryAction: () => dispatch(confirmDiscard()),
  };
  navigationUtils.navigate('TextareaScreen', params);
};

const offerFeedback = () =>
  showModal(ModalType.InfoMessage, undefined, {
    label: t('nps_feedback_popup_title'),
    description: t('nps_feedback_popup_subtitle'),
    verticalAlignment: true,
    extraButtons: [
      { type: ButtonType.CLOSE, buttonText: t('cancel') },
      { type: ButtonType.ACTION, buttonText: t('nps_feedback_popup_send'), action: writeFeedback },
    ],
  });

const LEAST_GOOD_SCORE = 4;

/** The user's choice in the survey: who is happy may say so in the store, who isn't may tell us why. */
export const setNPSScoreValue =
  (score: number): AppThunk =>
  (dispatch) => {
    dispatch(setNPSScore(score));
    dispatch(sendSubmission());
    dispatch(closeNPSDialog());
    if (score < LEAST_GOOD_SCORE) {
      dispatch(offerFeedback());
    } else {
      showRateDialog();
    }
  };
