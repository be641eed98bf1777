/** What the sailing processor takes beside the queries that all units answer. */

/** `Authentication`: whether it asks for a PIN, and whether it takes one now. */
export const requestLorvexAuthenticationStatus = { Authentication: { id: 0 } } as const;
/** `Authentication`: with a token, if the PIN was right. */
export const requestLorvexAuthenticationWithPin = (password: string) => ({
  Authentication: { id: 2, password },
});
export const requestLorvexAuthenticationWithToken = (token: string) => ({ Authentication: { id: 3, token } });
/** `productId`: which of the product codes is its own. */
export const requestLorvexProductID = { ProductIdReq: [] } as const;

/** Nobody waits for what it says to these two. */
export const requestLorvexReboot = { EventSet: [{ action: 'reboot', id: 23 }] } as const;
export const requestLorvexUpdate = { EventSet: [{ action: 'installUpdate', id: 41 }] } as const;

/** From then on it tells again and again that it is there. */
export const requestLorvexHeartbeat = { EventReg: [44] } as const;

// `Setting`: a list, with the `value` in its first entry.
/** The logs that it keeps. */
export const requestLorvexSensorLogs = { SettingReq: { ids: [126] } } as const;
/** The update that it holds, with its `version`. */
export const requestUpdateAvailable = { SettingReq: { ids: [131] } } as const;
/** How much of an update has arrived, in percent. */
export const requestUploadPercentage = { SettingReq: { ids: [133] } } as const;
/** Whether it reaches the internet by itself. */
export const requestLorvexIsConnectedToInternet = { SettingReq: { ids: [153] } } as const;

/** It brings its logs to the cloud by itself from then on. */
export const setLorvexAutomaticallyUpdateLogs = { Setting: [{ id: 146, value: true }] } as const;
