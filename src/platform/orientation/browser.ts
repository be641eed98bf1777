/*
 * Counts a square window as upright, and a wide one as turned left unless the screen says
 * landscape-secondary.
 */
import { onResize } from '../device/browser';
import { byShape } from './byShape';

export const orientation = byShape(() => {
  if (window.innerWidth <= window.innerHeight) {
    return 'PORTRAIT';
  }
  return window.screen.orientation?.type === 'landscape-secondary' ? 'LANDSCAPE-RIGHT' : 'LANDSCAPE-LEFT';
}, onResize);
