import { useCallback, useEffect, useRef, useState } from 'react';
import { getUserSettings } from '@/core/settings/selectors';
import type { AnchorAlertSettings } from '@/core/settings/userSettings';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { store } from '@/core/store/holder';
import type { AppThunk } from '@/core/store/types';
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

/** Over the record as it is by now: another screen, or another device, may have changed its other fields. */
const save =
  (changed: Partial<AnchorAlertSettings>): AppThunk =>
  (dispatch, getState) => {
    const { anchorAlertSettings } = getUserSettings(getState());
    dispatch(updateUserSettings({ anchorAlertSettings: { ...anchorAlertSettings, ...changed } }));
  };

export const setAlarmSound =
  (sound: string): AppThunk =>
  (dispatch) => {
    dispatch(logAnchoringSettingsChange('sound', sound));
    dispatch(save({ sound }));
  };

/** Milliseconds: a slider tells of every step. */
const SAVE_DELAY = 300;

/** The settings as a screen edits them. They are saved in a moment, and at the latest when it is left. */
export const useAnchoringSettings = () => {
  const [before] = useState(() => getUserSettings(store().getState()).anchorAlertSettings);
  const [values, setValues] = useState(before);
  const changed = useRef<Partial<AnchorAlertSettings>>({});
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const saveNow = useCallback(() => {
    clearTimeout(timer.current);
    if (Object.keys(changed.current).length > 0) {
      store().dispatch(save(changed.current));
      changed.current = {};
    }
  }, []);
  useEffect(() => saveNow, [saveNow]);

  const set = <Field extends keyof AnchorAlertSettings>(field: Field, value: AnchorAlertSettings[Field]) => {
    setValues((current) => ({ ...current, [field]: value }));
    changed.current = { ...changed.current, [field]: value };
    store().dispatch(logAnchoringSettingsChange(field, value));
    clearTimeout(timer.current);
    timer.current = setTimeout(saveNow, SAVE_DELAY);
  };
  /** All is as it was when the screen was opened, the sound included. */
  const reject = () => {
    clearTimeout(timer.current);
    changed.current = {};
    store().dispatch(save(before));
    store().dispatch(logAnchoringSettingsChangeReject(before));
  };
  return { values, set, reject };
};
