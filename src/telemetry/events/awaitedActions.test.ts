import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { AWAITED_ACTIONS, UNCALLED_ACTIONS } from './awaitedActions';

const code = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((path) => /\.tsx?$/.test(path) && !/\.test\.|testing\/|telemetry\/events\//.test(path))
  .map((path) => readFileSync(`src/${path}`, 'utf8'))
  .join('\n');

/** What an owner's code would say: it calls what makes the action, or gives the action's text a name. */
const signOfOwner = (type: string) => {
  const creator = Object.entries(UNCALLED_ACTIONS).find(([, made]) => made.type === type)?.[0];
  if (creator) {
    return new RegExp(`\\b${creator}\\(`);
  }
  return type === AWAITED_ACTIONS.AUTH_SIGNUP_FAILURE
    ? /\.SIGNUP_FAILURE\b/
    : new RegExp(`(:|createAction(<[^(]*>)?\\()\\s*'${type}'`);
};

it('lists no action that somebody dispatches by now', () => {
  const dispatched = Object.values(AWAITED_ACTIONS).filter((type) => signOfOwner(type).test(code));
  expect(dispatched).toEqual([]);
});
