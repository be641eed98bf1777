import type { UnknownAction } from '@reduxjs/toolkit';
import { aboutFailure } from '@/core/telemetry/impersonal';
import { redact } from '@/core/telemetry/redact';
import { isRecord } from '@/platform/isRecord';
import { type EventMapEntry, type EventParams, getPayload } from './eventRow';
import { REDUX_ACTIONS, REDUX_KEYS, type REDUX_VALUES } from './vocabulary';

type Params = EventMapEntry['segmentParams'];
type Conditions = Omit<EventMapEntry['reduxEvent'], 'type'>;

/** An action, the event that it is, what the event tells, and what the action must be like. */
export const row = (
  type: string,
  segmentEvent: string,
  segmentParams?: Params,
  conditions?: Conditions,
): EventMapEntry => ({ reduxEvent: { type, ...conditions }, segmentEvent, segmentParams });

/** The opening of a screen. */
export const screenRow = (
  routeName: (typeof REDUX_VALUES)[keyof typeof REDUX_VALUES],
  segmentEvent: string,
  segmentParams?: Params,
) =>
  row(REDUX_ACTIONS.NAVIGATION_NAVIGATE, segmentEvent, segmentParams, {
    filterValue: { key: REDUX_KEYS.ROUTE_NAME, value: routeName },
  });

/** Only where the payload's field has this value, or none at all. */
export const having = (key: string, value?: unknown): Conditions => ({ filterPayload: { key, value } });

/** Parameters out of the payload, each by the name of its field there. */
export const copied =
  (fields: Record<string, string>) =>
  (action: UnknownAction): EventParams => {
    const payload = getPayload(action);
    return Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, payload[field]]));
  };

/** What a screen was opened with. */
export const screenParams = ({ params }: UnknownAction): EventParams => (isRecord(params) ? params : {});

/** An error tells its kind and message, a refusal of the cloud all that it says. */
export const errorToString = (error: unknown): string | undefined => {
  if (error === undefined || error === null) {
    return undefined;
  }
  if (error instanceof Error) {
    return String(aboutFailure(error));
  }
  return isRecord(error) ? JSON.stringify(redact(error)) : String(error);
};

/** The payload's error under a name of the event's own. */
export const errorAs =
  (name: string) =>
  (action: UnknownAction): EventParams => ({ [name]: errorToString(getPayload(action).error) });

/** What the cloud has stored: it answers with the item, or with a list of it. */
export const storedItem = ({ payload }: UnknownAction): EventParams => {
  const item: unknown = Array.isArray(payload) ? payload[0] : payload;
  return isRecord(item) ? item : {};
};
