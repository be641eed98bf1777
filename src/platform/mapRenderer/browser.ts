import type { MapRendererSettings, StartMapRenderer } from './mapRenderer';

let settings: MapRendererSettings | undefined;

/** The browser's renderer is loaded with the first map, which takes its settings from here. */
export const mapRendererSettings = () => settings;

export const startMapRenderer: StartMapRenderer = (given) => {
  settings = given;
};
