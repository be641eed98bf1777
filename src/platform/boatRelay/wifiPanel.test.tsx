import { expect, it, vi } from 'vitest';
import { appState } from '../appState/browser';
import { openWifiPanel } from './wifiPanel';

it('is one panel, however often it is asked for, to which the user leaves the page, and comes back from', () => {
  const states: boolean[] = [];
  const stop = appState.subscribe((isActive) => states.push(isActive));
  const focus = vi.spyOn(window, 'focus').mockImplementation(() => {});
  openWifiPanel('about:blank');
  openWifiPanel('about:blank');
  const [panel, ...others] = document.querySelectorAll('iframe');
  expect(others).toEqual([]);
  const closed = { data: 'wifi-panel-closed', source: panel?.contentWindow };
  window.dispatchEvent(new MessageEvent('message', closed));
  expect(document.querySelector('iframe')).toBeNull();
  expect(focus).toHaveBeenCalled();
  expect(states).toEqual([false, true]);
  stop();
});
