import type { UnknownAction } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { isRecord } from '@/platform/isRecord';

/** What an event tells, in the order in which it is sent: one of the services keeps only the first 25. */
export type EventParams = Record<string, unknown>;

/** A row of the table that says which actions are events of use. Each of its conditions must hold. */
export interface EventMapEntry {
  reduxEvent: {
    type: string;
    /** A field of the action itself, beside its payload. */
    filterValue?: { key: string; value: unknown };
    /** The payload itself, or one of its fields; without a `value`, the payload must lack the field. */
    filterPayload?: string | number | boolean | null | { key: string; value?: unknown };
    filter?: (action: UnknownAction) => unknown;
  };
  segmentEvent: string;
  /** A function sees the state after the action. One that throws costs its event, nothing else. */
  segmentParams?: EventParams | ((action: UnknownAction, state: RootState) => EventParams);
}

export type TrackEvent = (name: string, params: EventParams) => void;

/** Sends the events that an action means; the state is the one after it. */
export type LogAction = (action: UnknownAction, state: RootState) => void;

/** The whole payload of an action as parameters; empty where it has none. */
export const getPayload = ({ payload }: UnknownAction): EventParams => (isRecord(payload) ? payload : {});
