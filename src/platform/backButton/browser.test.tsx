import { expect, it, vi } from 'vitest';
import { backButton } from './browser';
import { leaveUnasked } from './leavePage';

it('gives the back button of a browser to what closes while the screen stays, and then to the history again', async () => {
  const onHistory = vi.fn();
  window.addEventListener('popstate', onHistory);
  window.history.pushState('chart', '');
  const onPress = vi.fn(() => true);
  const stopHearing = backButton.subscribe(onPress);
  const letGo = [backButton.claim(), backButton.claim()];
  const steps = window.history.length;
  for (const presses of [1, 2]) {
    window.history.back();
    await vi.waitFor(() => expect(onPress).toHaveBeenCalledTimes(presses));
  }
  expect([window.history.state, window.history.length, onHistory.mock.calls.length]).toEqual([
    'chart',
    steps,
    0,
  ]);

  for (const end of letGo) end();
  window.history.back();
  await vi.waitFor(() => expect(onHistory).toHaveBeenCalledOnce());
  expect(onPress).toHaveBeenCalledTimes(2);
  stopHearing();
  window.removeEventListener('popstate', onHistory);
});

it('has an entry of its own where the application is the first, also when its own step back has just led there', async () => {
  window.history.pushState('chart', '');
  window.history.pushState('settings', '');
  const navigation = { currentEntry: { index: 1 }, entries: () => [{ sameDocument: true }] };
  vi.stubGlobal('navigation', navigation);
  const push = vi.spyOn(window.history, 'pushState');
  const letGo = backButton.claim();
  expect(push).not.toHaveBeenCalled();
  navigation.currentEntry.index = 0;
  window.history.go(-1);
  await vi.waitFor(() => expect(push.mock.calls).toEqual([['chart', '']]));
  letGo();
  vi.unstubAllGlobals();
  push.mockRestore();
});

it('lets the browser ask before the page goes while something would be lost, unless its user has just agreed', () => {
  vi.useFakeTimers();
  let wouldLose = false;
  const stopAsking = backButton.askBeforeLeaving(() => wouldLose);
  const isAsked = () => !window.dispatchEvent(new Event('beforeunload', { cancelable: true }));
  const before = isAsked();
  wouldLose = true;
  const seen = [before, isAsked(), leaveUnasked(isAsked)];
  vi.advanceTimersByTime(2000);
  seen.push(isAsked());
  stopAsking();
  expect([...seen, isAsked()]).toEqual([false, true, false, true, false]);
  vi.useRealTimers();
});
