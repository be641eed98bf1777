import { isRecord } from '../isRecord';

const { history } = window;

export const isInStep = () => isRecord(history.state) && history.state.isStep === true;

/** An entry of its own in the history, for what ends by the back button while the screen stays. */
export const enterStep = () => {
  if (!isInStep()) history.pushState({ ...history.state, isStep: true }, '');
};
