import { changeNoted } from '@/core/outbox/outboxActions';
import type { OutboxKind } from '@/core/outbox/outboxKinds';
import type { QueuedChange } from '@/core/outbox/queuedChange';
import { withRecords } from '@/core/outbox/requestBody';
import { getUserToken } from '@/core/rest/userTokens';
import { AUTH_ACTION_TYPES } from '@/core/session/authActions';
import { getDeviceCountryCode } from '@/core/settings/deviceLocale';
import { userSettingsValidator } from '@/core/settings/validator';
import { changedSettings, dueSettings, withChange } from '@/core/settings/waitingSettings';
import { store } from '@/core/store/holder';
import { callGetUser } from './accountRequests';
import { getUser } from './getUser';

/** The cloud keeps the settings as one record: what another device has changed in it meanwhile has to stay. */
const overNewest = async (change: QueuedChange) => {
  const { transaction, offline } = change.meta;
  const names = changedSettings(change);
  if (!names) {
    return offline.effect;
  }
  const user = await callGetUser(getUserToken(store().getState()));
  const inCloud = user.user_settings ?? {};
  const due = dueSettings(change, names, inCloud);
  if (due.keys.length === 0) {
    // All is as it was, or another device has changed it later.
    return { answer: user };
  }
  store().dispatch(changeNoted({ transaction, notes: due }));
  const settings = userSettingsValidator(
    withChange(inCloud, change, due.keys),
    undefined,
    getDeviceCountryCode(),
  );
  return withRecords(offline.effect, (body) => ({ ...body, user_settings: settings }));
};

/** What the application notes for itself, such as sessions, and what it has shown or planned. */
const OWN_NOTES =
  /Count$|(Viewed|Shown|Dismissed|WasSet)$|^(initial_messages_displayed|notificationScheduledAt|qzrDocumentationIsUpdated)/;
/** It follows this phone's language by itself, at a sign-in along with the count of sessions. */
const isOwnNote = (keys: string[]) =>
  ['sessionCount', 'systemLanguage'].some((key) => keys.includes(key)) ||
  keys.every((key) => OWN_NOTES.test(key));

const keysOf = (change: QueuedChange) => changedSettings(change) ?? ['all'];

/** A slider that is moved makes many changes. Whoever hears of the last one has heard of all. */
const isMissed = (change: QueuedChange) => {
  const { outbox } = store().getState().offline;
  const later = outbox.filter(({ type }) => type === change.type).flatMap(keysOf);
  return !isOwnNote(keysOf(change)) && !keysOf(change).every((key) => later.includes(key));
};

export const outboxSettings: OutboxKind = {
  changes: {
    [AUTH_ACTION_TYPES.PUT_USER_REQUEST]: {
      prepare: overNewest,
      afterRefusal: getUser,
      isOwnCount: (change) => isOwnNote(keysOf(change)),
      isMissed,
    },
  },
};
