import type { HttpAnswer, HttpRequest } from '../http/http';

/** The engine that draws the chart and keeps its data on the device. */
export interface TelvarUtils {
  /** Done when the engine's relay listens. */
  startTelvar(
    port: number,
    mapServer: string,
    stylesPath: string,
    isDebug: boolean,
    systemKey: string | null,
    brand: string,
    model: string,
    deviceId: string,
    applicationName: string,
    userId: string | null,
    isInternetReachable: boolean,
  ): Promise<void>;
  reStartTelvar(): Promise<void>;
  stopTelvar(): Promise<void>;
  setConnectivityState(isInternetReachable: boolean): Promise<void>;
  /** An access token of the account service. */
  setJWTToken(token: string): Promise<void>;
  /** The token for calls to the relay. */
  getChallenge(): Promise<string>;
  /** Whether the relay takes calls. */
  isListening(): Promise<boolean>;
}

export interface EngineEvents {
  /** The engine wants a fresh token of the account service. */
  GetJWToken: null;
  TelvarNotificationCallback: { type?: number | string; message?: string };
}

export type SubscribeToEngine = <Name extends keyof EngineEvents>(
  name: Name,
  listener: (event: EngineEvents[Name]) => void,
) => () => void;

export interface RelayRequest extends HttpRequest {
  /** Milliseconds until it fails with the message "timeout". */
  timeout: number;
}

export interface ChartEngine {
  /** It runs on a server, beside which nothing has to come to rest before its start. */
  isServed: boolean;
  TelvarUtils: TelvarUtils;
  subscribe: SubscribeToEngine;
  /**
   * Calls the engine's relay at its address on this device. Where nothing listens it fails with a message that
   * begins with "Failed to connect to localhost", where the answer breaks off, with "unexpected end of stream".
   */
  relay(address: string, request: RelayRequest): Promise<HttpAnswer>;
}
