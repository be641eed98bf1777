import { expect, it, vi } from 'vitest';
import { openWifiPanel } from './wifiPanel';

it('is one panel, however often it is asked for, and gives the focus back to the page', () => {
  const focus = vi.spyOn(window, 'focus').mockImplementation(() => {});
  openWifiPanel('about:blank');
  openWifiPanel('about:blank');
  const [panel, ...others] = document.querySelectorAll('iframe');
  expect(others).toEqual([]);
  const closed = { data: 'wifi-panel-closed', source: panel?.contentWindow };
  window.dispatchEvent(new MessageEvent('message', closed));
  expect(document.querySelector('iframe')).toBeNull();
  expect(focus).toHaveBeenCalled();
});
