import { useEffect } from 'react';
import { withFieldsOf } from '@/core/outbox/itemEdits';
import { getUserSettings } from '@/core/settings/selectors';
import type { AnchorAlertSettings } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { useSettingsEditor } from '@/core/settings/useSettingsEditor';
import { perRun, store } from '@/core/store/holder';
import type { AppThunk, RootState } from '@/core/store/types';
import { ANCHORING_ALARM_ANALYTICS_TYPES } from './anchoringState';

const {
  ANCHORING_ALARM_SETTINGS_CHANGE_ANALYTICS: CHANGED,
  ANCHORING_ALARM_SETTINGS_CHANGE_REJECT_ANALYTICS: REJECTED,
} = ANCHORING_ALARM_ANALYTICS_TYPES;

const logAnchoringSettingsChange = (fieldName: keyof AnchorAlertSettings, value: unknown) => ({
  type: CHANGED,
  payload: { fieldName, value },
});
const logAnchoringSettingsChangeReject = (settings: AnchorAlertSettings) => ({
  type: REJECTED,
  payload: settings,
});

const editing = {
  read: (state: RootState) => getUserSettings(state).anchorAlertSettings,
  save: (anchorAlertSettings: Partial<AnchorAlertSettings>) => updateUserSettings({ anchorAlertSettings }),
  /** A slider tells of every step. */
  rest: 300,
};

/** Since the settings were opened, on their own screen or on that of the sounds. */
const touched = perRun(() => new Set<keyof AnchorAlertSettings>());

export const setAlarmSound =
  (sound: string): AppThunk =>
  (dispatch) => {
    touched().add('sound');
    dispatch(logAnchoringSettingsChange('sound', sound));
    dispatch(editing.save({ sound }));
  };

export const useAnchoringSettings = () => {
  const { before, values, change } = useSettingsEditor(editing);
  useEffect(() => touched().clear(), []);

  const set = <Field extends keyof AnchorAlertSettings>(field: Field, value: AnchorAlertSettings[Field]) => {
    touched().add(field);
    change({ [field]: value });
    store().dispatch(logAnchoringSettingsChange(field, value));
  };
  /** What was touched is as it was when the screen was opened, the sound included. */
  const reject = () => {
    change(withFieldsOf<Partial<AnchorAlertSettings>>({}, before, [...touched()]));
    store().dispatch(logAnchoringSettingsChangeReject(before));
  };
  return { values, set, reject };
};
