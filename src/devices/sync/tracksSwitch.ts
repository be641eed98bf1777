import { perRun } from '@/core/store/holder';

/** Whether chartplotters get tracks, and give theirs. They have trouble with those of phones. */
export const tracksSwitch = perRun(() => ({ isOn: false }));
