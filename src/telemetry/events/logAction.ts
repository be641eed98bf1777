import type { UnknownAction } from '@reduxjs/toolkit';
import type { RootState } from '@/core/store/types';
import { analyticsException } from '@/core/telemetry/reports';
import { isRecord } from '@/platform/isRecord';
import type { EventMapEntry, EventParams, LogAction, TrackEvent } from './eventRow';
import { appendTransientTrackingData, type GetPlatformData } from './transientData';

type Condition = EventMapEntry['reduxEvent'];

const isEqualPayload = ({ filterPayload }: Condition, payload: unknown) =>
  isRecord(filterPayload) && isRecord(payload)
    ? payload[filterPayload.key] === filterPayload.value
    : payload === filterPayload;

const isMeant = (condition: Condition, action: UnknownAction) => {
  const { filterValue, filter } = condition;
  return (
    (!filterValue || action[filterValue.key] === filterValue.value) &&
    (condition.filterPayload === undefined || isEqualPayload(condition, action.payload)) &&
    (!filter || Boolean(filter(action)))
  );
};

/** Where the user came from, when the action tells. */
const getNavigationReferrer = ({ params }: UnknownAction): EventParams =>
  isRecord(params) && params.referrer ? { referrer: params.referrer } : {};

const paramsOf = ({ segmentParams }: EventMapEntry, action: UnknownAction, state: RootState) =>
  typeof segmentParams === 'function' ? segmentParams(action, state) : segmentParams;

/** Makes what sends the events of a table. An action that no row names costs one look-up. */
export const getLogAction = (
  track: TrackEvent,
  eventMap: readonly EventMapEntry[],
  getPlatformData: GetPlatformData,
): LogAction => {
  const rowsByType = new Map<string, EventMapEntry[]>();
  for (const row of eventMap) {
    const { type } = row.reduxEvent;
    rowsByType.set(type, [...(rowsByType.get(type) ?? []), row]);
  }

  return (action, state) => {
    for (const row of rowsByType.get(action.type) ?? []) {
      // A row may read what has just gone, such as a removed device. That costs its event, and not the action.
      try {
        if (isMeant(row.reduxEvent, action)) {
          const params = { ...getNavigationReferrer(action), ...paramsOf(row, action, state) };
          track(row.segmentEvent, appendTransientTrackingData(state, params, getPlatformData));
        }
      } catch (failure) {
        analyticsException(failure);
      }
    }
  };
};
