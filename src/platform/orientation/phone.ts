import { type Room, room } from '../device/room';
import { byShape } from './byShape';

/**
 * Beside another application the window may be wide on an upright phone. To which side it was turned makes no difference to
 * what stands in it. And how an iPhone is held it tells only once it was turned: one that was started on its side would
 * count as upright.
 */
export const orientationIn = ({ size, onChange }: Room) =>
  byShape(() => {
    const { width, height } = size();
    return width > height ? 'LANDSCAPE-LEFT' : 'PORTRAIT';
  }, onChange);

export const orientation = orientationIn(room);
