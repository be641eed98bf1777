import { useCallback, useEffect, useRef, useState } from 'react';
import { platform } from '@/platform';
import { rememberUser } from '../session/rememberUser';
import { store } from '../store/holder';
import type { AppThunk, RootState } from '../store/types';

interface Editing<Fields> {
  read(state: RootState): Fields;
  /** Gets what the user has touched, and nothing else: another device may have set the rest meanwhile. */
  save(touched: Partial<Fields>): AppThunk<unknown>;
  /** Milliseconds after the last touch. Without it all is saved when the screen is left, also where nothing was touched. */
  rest?: number;
}

/**
 * Settings as a screen edits them: they stay as they were when it was opened, but for what the user changes. That is saved
 * at the latest when the screen or the application is left, for nobody may come back to it.
 */
export const useSettingsEditor = <Fields extends object>({ read, save, rest }: Editing<Fields>) => {
  const [before] = useState(() => read(store().getState()));
  const [isSameUser] = useState(() => rememberUser(store().getState));
  const [values, setValues] = useState(before);
  const touched = useRef<Partial<Fields>>({});
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const saveNow = useCallback(() => {
    clearTimeout(timer.current);
    const fields = touched.current;
    touched.current = {};
    if (isSameUser() && (rest === undefined || Object.keys(fields).length > 0)) {
      store().dispatch(save(fields));
    }
  }, [isSameUser, save, rest]);
  useEffect(() => {
    const stop = platform().appState.subscribe((isActive) => isActive || saveNow());
    return () => {
      stop();
      saveNow();
    };
  }, [saveNow]);

  const change = (fields: Partial<Fields>) => {
    setValues((current) => ({ ...current, ...fields }));
    touched.current = { ...touched.current, ...fields };
    clearTimeout(timer.current);
    if (rest !== undefined) {
      timer.current = setTimeout(saveNow, rest);
    }
  };
  return { before, values, change };
};
