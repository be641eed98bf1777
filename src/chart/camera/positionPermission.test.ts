import { Platform } from 'react-native';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import type { PermissionStatus } from '@/platform';
import { getModalType, hideModal, showModal } from '@/ui/modals/modalsState';
import { ModalType } from '@/ui/modals/modalTypes';
import { askForPosition } from './positionPermission';

let run: Run;
beforeEach(async () => {
  Object.assign(Platform, { OS: 'android' });
  run = await Run.start();
});
afterEach(() => {
  Object.assign(Platform, { OS: 'web' });
  run.end();
});

it.each<[before: PermissionStatus, answer: PermissionStatus, shown: ModalType | null]>([
  ['denied', 'blocked', ModalType.InfoMessage],
  ['denied', 'granted', null],
  // It was said when that was refused.
  ['blocked', 'blocked', null],
])(
  'tells whoever refuses a position at once, over no other modal: %s, then %s',
  async (before, answer, shown) => {
    const { permissions } = run.phone.platform;
    run.phone.scripted.permission = before;
    permissions.request = vi.fn(async () => answer);
    run.store.dispatch(showModal(ModalType.RussianChartsDisclaimer));
    run.store.dispatch(askForPosition());
    await vi.advanceTimersByTimeAsync(1);
    expect(getModalType(run.state)).toBe(ModalType.RussianChartsDisclaimer);
    run.store.dispatch(hideModal());
    await vi.advanceTimersByTimeAsync(1);
    expect(getModalType(run.state)).toBe(shown);
  },
);
