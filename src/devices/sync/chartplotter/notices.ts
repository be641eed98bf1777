/*
 * Puts short texts about a sync on the unit's screen. The exported senders build the wording, and
 * all end in show, which sends one notice event without waiting for it.
 */
import { platform } from '@/platform';
import type { UnitSocket } from '../../link/unitSocket';
import { EVENTS, tell } from './events';

// What a chartplotter shows of a sync. It has no other language for that.

/** As its user has called the phone. */
const myDeviceName = () => platform().device.name();

/** Milliseconds. */
const SHOWN_FOR = 5000;

const show = (text: string, title: string, messageBox: boolean, socket: UnitSocket) => {
  const notice = { text, title, doubleBeep: false, timeout: SHOWN_FOR, buzzer: 0, messageBox };
  // A rejected send is swallowed here, so a lost notice neither holds up nor fails the caller.
  tell(socket, { id: EVENTS.notice, ...notice }).catch(() => {});
};

const sendNotificationToMfdOverSocket = (text: string, socket: UnitSocket) => show(text, '', false, socket);

export const sendSyncBeganNotificationToMfdOverSocket = (socket: UnitSocket) =>
  sendNotificationToMfdOverSocket(
    `Synchronising Waypoints, Routes and Tracks with ${myDeviceName()}`,
    socket,
  );
export const sendSyncCompleteNotificationToMfdOverSocket = (socket: UnitSocket) =>
  sendNotificationToMfdOverSocket(`Synchronisation complete with ${myDeviceName()}`, socket);
/**
 * The fraction runs from 0 to 1: 0.256 shows as 26%, and 0.996 already as 100%.
 */
export const sendTransferProgressNotification = (fractionDone: number, socket: UnitSocket) =>
  sendNotificationToMfdOverSocket(
    `Sync ${Math.round(100 * fractionDone)}% complete with ${myDeviceName()}`,
    socket,
  );
