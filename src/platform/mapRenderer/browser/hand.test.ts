import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Hand } from './hand';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

it.each<[finger: string, events: [type: string, originalEvent?: object][], done: string[]]>([
  ['has gone, also as the mouse that is played then', [['touchend'], ['mousedown'], ['mouseup']], ['second']],
  ['rests', [], ['second']],
  ['is still there when the map glides on by itself', [['movestart'], ['mouseup']], ['second']],
  ['moves the map', [['movestart', {}], ['mouseup']], []],
])('keeps the map still under a finger until that %s', (_finger, events, done) => {
  const listeners = new Map<string, (event: { originalEvent?: unknown }) => void>();
  const hand = new Hand();
  hand.listenTo({ on: (type, listener) => listeners.set(type, listener) });
  const commands: string[] = [];
  listeners.get('touchstart')?.({});
  hand.await(() => commands.push('first'));
  hand.await(() => commands.push('second'));
  expect(commands).toEqual([]);
  for (const [type, originalEvent] of events) {
    listeners.get(type)?.({ originalEvent });
    // The renderer stops a map that is on its way.
    if (type === 'mousedown') commands.length = 0;
  }
  vi.advanceTimersByTime(500);
  expect(commands).toEqual(done);
  hand.await(() => commands.push('later'));
  expect(commands).toEqual([...done, 'later']);
});
