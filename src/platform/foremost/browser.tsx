import { useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { holdBack } from '../backButton/holdBack';
import { findPlace } from './findPlace';
import type { Foremost as Facility, Raise } from './foremost';

const LOOK =
  'position: fixed; inset: 0 auto auto 0; margin: 0; border: 0; padding: 0; overflow: visible; background: none';

const isTyping = () => Boolean(document.activeElement?.matches('input, textarea, [contenteditable]'));

const createLayer = () => {
  const layer = document.createElement('div');
  layer.popover = 'manual';
  layer.style.cssText = LOOK;
  return layer;
};

/** The browser's uppermost layer, to which each dialog of its own is added above the others. */
export const Foremost: Facility = ({ children, onBack }) => {
  const [layer] = useState(createLayer);
  const goBack = useEffectEvent(onBack);
  useEffect(() => {
    const focused = document.activeElement;
    let releaseBack = () => {};
    const rise = () => {
      const place = findPlace();
      if (layer.parentElement === place) {
        return;
      }
      place.append(layer);
      layer.showPopover?.();
      releaseBack();
      releaseBack = holdBack(() => goBack());
      if (!isTyping()) {
        layer.querySelector<HTMLElement>('[role="button"]')?.focus({ preventScroll: true });
      }
    };
    rise();
    const observer = new MutationObserver(rise);
    observer.observe(document.body, { childList: true, subtree: true });
    return () => {
      observer.disconnect();
      releaseBack();
      layer.remove();
      // What had the keyboard is gone.
      if (document.activeElement === document.body && focused instanceof HTMLElement) {
        focused.focus({ preventScroll: true });
      }
    };
  }, [layer]);
  return createPortal(children, layer);
};

/** Against the look that a browser gives to what it lifts. */
const OWN_PLACE = { top: 'auto', width: 'auto', height: 'auto', overflow: 'visible' };

export const raise: Raise = (layer) => {
  if (layer instanceof HTMLElement) {
    layer.popover = 'manual';
    Object.assign(layer.style, OWN_PLACE);
    // What was lifted before may lie beneath a later dialog.
    layer.hidePopover?.();
    layer.showPopover?.();
  }
};
