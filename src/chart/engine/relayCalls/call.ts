import { TELVAR } from '@/core/config';
import { TELVAR_LOG_HEADER } from '../constants';
import { telvarRequest } from '../relayRequest';

type Value = string | number;

/** Some values come from other devices, so each is one component of the address and no more. */
export const path = (texts: TemplateStringsArray, ...values: Value[]) =>
  String.raw({ raw: texts }, ...values.map(encodeURIComponent));

export const query = (values: Record<string, Value>) =>
  Object.entries(values)
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&');

/** Calls the relay of this device's engine at a path that begins with a slash. */
export const relay = <Row>(authToken: string, at: string, method?: string, body?: unknown) =>
  telvarRequest<Row>(TELVAR.LOCAL_URL + at, authToken, method, body);

/** For answers that hold exactly one record. */
export const one = <Row>(results: Row[] | undefined, failure: string): Row => {
  const [record, ...others] = results ?? [];
  if (record === undefined || others.length > 0) {
    throw new Error(`${TELVAR_LOG_HEADER} ${failure}`);
  }
  return record;
};
