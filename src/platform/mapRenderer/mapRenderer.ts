export interface MapRendererSettings {
  /** Sent with every request to a map server that asks for one; empty when none does. */
  accessToken: string;
  /** Answers whether the record has been dealt with; the renderer writes the others to its own log. */
  onLog(record: { level: string; message: string }): boolean;
}

/** To be called before the first map is drawn. */
export type StartMapRenderer = (settings: MapRendererSettings) => void;
